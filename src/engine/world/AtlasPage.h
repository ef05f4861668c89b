#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "engine/scene/Geometry.h"

namespace engine {

struct Vertex;

// One baked sheet of pictures and letters, square, rows from the top. A pixel holds the bytes red, green,
// blue, alpha, the colours multiplied by alpha. What is drawn small is taken from a smaller copy, or it would
// glitter.
class AtlasPage {
 public:
  static constexpr int Levels = 3;  // full, half and quarter size

  // Opened when first asked for, kept until the program ends.
  static const AtlasPage& Get(int number);

  int Side(int level) const { return side_ >> level; }
  std::span<const std::uint32_t> Pixels(int level) const { return levels_[level]; }
  // The copy for a triangle of this size on the window.
  int LevelFor(const Vertex& a, const Vertex& b, const Vertex& c) const;

 private:
  explicit AtlasPage(int number);

  int side_ = 0;
  std::array<std::span<const std::uint32_t>, Levels> levels_;
};

}  // namespace engine
