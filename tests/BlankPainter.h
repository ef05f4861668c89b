#pragma once

#include "engine/world/Painter.h"
#include "foundation/Prelude.h"

namespace omnira {

// Takes everything but the pixels, on a small phone.
class BlankPainter final : public Painter {
 public:
  Vec2 WindowSize() const override { return {750, 1334}; }
  void Draw(int, Blend, std::span<const Vertex>, std::span<const std::uint16_t>) override {}
  void SetClip(std::optional<Rect>) override {}
};

}  // namespace omnira
