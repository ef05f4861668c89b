#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <map>
#include <vector>

#include "Image.h"

// Packs pictures into square pages. What is added together lies together, so that a view needs few pages.
class Atlas {
 public:
  struct Place {
    int Page = 0;
    std::array<float, 4> Texels;  // left, top, right, bottom, from 0 to 1
  };

  // High ones first waste little. A picture that looks like an earlier one gets its place.
  Place Add(const Image& image);
  // "page0.rgba" and so on, colours multiplied by their alpha.
  void Write(const std::filesystem::path& folder) const;

 private:
  using Pixels = std::vector<std::uint32_t>;

  class Page {
   public:
    explicit Page(int side)
        : Side(side), Sheet(std::size_t(side) * side), heights_(std::size_t(side) / Step) {}

    // Finds the lowest free place, from the left. False where there is none.
    bool Take(int width, int height, int& x, int& y);

    int Side;
    Pixels Sheet;

   private:
    std::vector<int> heights_;  // how far each column is filled from the top
  };

  static constexpr int Step = 4;

  Place PutOnAPage(const Image& image, const Pixels& pixels);

  std::vector<Page> pages_;
  std::map<std::pair<int, Pixels>, Place> places_;  // by width and pixels
};
