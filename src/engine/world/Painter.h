#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/scene/Geometry.h"
#include "engine/world/Pictures.h"

namespace engine {

enum class Blend { Normal, Add };

struct Vertex {
  Vec2 Place;  // in window pixels from the lower left corner
  Vec2 Texel;  // 0 to 1 on the page, Y downwards as stored
  Color Tint;
};

// Puts textured triangles on the window or into a file. Calls are drawn in order; neighbours on the same page
// with the same clip become one.
class Painter {
 public:
  virtual ~Painter() = default;
  virtual Vec2 WindowSize() const = 0;
  // Every three `corners` are a triangle of `vertices`.
  virtual void Draw(int page, Blend blend, std::span<const Vertex> vertices,
                    std::span<const std::uint16_t> corners) = 0;
  // In window pixels from the lower left corner; none draws everywhere.
  virtual void SetClip(std::optional<Rect> clip) = 0;
};

}  // namespace engine
