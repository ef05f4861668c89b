#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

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
  static AtlasPage& Get(int number);

  int Side(int level) const { return side_ >> level; }
  // Smaller copies are made when first asked for.
  std::span<const std::uint32_t> Pixels(int level);
  // A part of a copy, without making the whole.
  struct Part {
    int Left = 0, Top = 0, Width = 0, Height = 0;
  };
  std::vector<std::uint32_t> Cut(int level, Part part) const;
  // The copy for a triangle of this size on the window.
  int LevelFor(const Vertex& a, const Vertex& b, const Vertex& c) const;

 private:
  explicit AtlasPage(int number);

  int side_ = 0;
  std::span<const std::uint32_t> whole_;
  std::array<std::vector<std::uint32_t>, Levels> copies_;
};

}  // namespace engine
