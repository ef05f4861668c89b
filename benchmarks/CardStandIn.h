/*
 * Does a graphics card's share of the work in memory, so that benchmarks can time it and weigh it.
 * Each draw asks the shelf which parts of a page it needs and copies their pixels, as an upload
 * would. At the end of a frame the copies that the shelf gives up are freed, so EndFrame must
 * follow the draws of each frame.
 */
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/world/AtlasPage.h"
#include "engine/world/PageShelf.h"
#include "engine/world/Painter.h"
#include "foundation/Prelude.h"

namespace omnira {

// A graphics card that takes its pictures and draws nothing, on a small phone.
class CardStandIn final : public Painter {
 public:
  Vec2 WindowSize() const override { return {750, 1334}; }
  void Draw(int page, Blend, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> corners) override {
    const AtlasPage& atlas = AtlasPage::Get(page);
    // The first triangle alone chooses the level for the whole call, so corners needs at least
    // three entries.
    const int level = atlas.LevelFor(vertices[corners[0]], vertices[corners[1]], vertices[corners[2]]);
    for (const AtlasPage::Part& part :
         shelf_.Need({page, level}, vertices, corners, clip_.value_or(Rect{{}, WindowSize()}))) {
      const auto pixels = atlas.Cut(level, part);
      textures_[{page, level}].emplace_back(pixels.begin(), pixels.end());
    }
  }
  void SetClip(std::optional<Rect> clip) override { clip_ = clip; }
  void EndFrame() {
    for (const PageShelf::Copy copy : shelf_.EndFrame()) textures_.erase(copy);
  }

  double Megabytes() const { return double(shelf_.Bytes()) / (1 << 20); }

 private:
  std::optional<Rect> clip_;
  PageShelf shelf_;
  std::map<PageShelf::Copy, std::vector<std::vector<std::uint32_t>>> textures_;
};

}  // namespace omnira
