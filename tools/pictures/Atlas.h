#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <vector>

#include "Image.h"

// Packs pictures into pages as large as every late phone takes.
class Atlas {
 public:
  static constexpr int Side = 2048;

  struct Place {
    int Page = 0;
    std::array<float, 4> Texels;  // left, top, right, bottom, from 0 to 1
  };

  // In rows, so like heights in a row waste little.
  Place Add(const Image& image);
  // "page0.rgba" and so on: each page in full, half and quarter size, colours multiplied by their alpha.
  void Write(const std::filesystem::path& folder) const;

 private:
  using Page = std::vector<std::uint32_t>;

  std::vector<Page> pages_;
  int x_ = 0, y_ = 0, rowHeight_ = 0;
};
