#include "Atlas.h"

#include <cmath>
#include <fstream>
#include <stdexcept>

namespace {

// Around each picture its outermost pixels go on, so that neither smooth drawing nor the smaller copies mix
// in a neighbour. Places are multiples of it, so that the quarter size starts a pixel with each picture.
constexpr int Margin = 4;

std::vector<std::uint32_t> Halved(const std::vector<std::uint32_t>& page, int side) {
  std::vector<std::uint32_t> half(page.size() / 4);
  for (int y = 0; y < side / 2; ++y) {
    for (int x = 0; x < side / 2; ++x) {
      const std::uint32_t* corner = &page[std::size_t(y) * 2 * side + x * 2];
      const std::uint32_t four[] = {corner[0], corner[1], corner[side], corner[side + 1]};
      std::uint32_t even = 0x00020002, odd = 0x00020002;
      for (const std::uint32_t pixel : four) even += pixel & 0x00FF00FF, odd += (pixel >> 8) & 0x00FF00FF;
      half[std::size_t(y) * side / 2 + x] = ((even >> 2) & 0x00FF00FF) | ((odd >> 2) & 0x00FF00FF) << 8;
    }
  }
  return half;
}

}  // namespace

Atlas::Place Atlas::Add(const Image& image) {
  const auto withMargins = [](int length) { return (length + 3 * Margin - 1) / Margin * Margin; };
  const int width = withMargins(image.Width()), height = withMargins(image.Height());
  if (width > Side || height > Side) throw std::runtime_error("a picture is larger than a page");
  if (x_ + width > Side) x_ = 0, y_ += rowHeight_, rowHeight_ = 0;
  if (pages_.empty() || y_ + height > Side) {
    pages_.emplace_back(std::size_t(Side) * Side);
    x_ = y_ = rowHeight_ = 0;
  }
  const auto texel = [](int pixel) { return float(pixel) / Side; };
  const Place place{int(pages_.size()) - 1,
                    {texel(x_ + Margin), texel(y_ + Margin), texel(x_ + Margin + image.Width()),
                     texel(y_ + Margin + image.Height())}};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const int column = std::clamp(x - Margin, 0, image.Width() - 1);
      const int row = std::clamp(y - Margin, 0, image.Height() - 1);
      pages_.back()[std::size_t(y_ + y) * Side + x_ + x] = image.At(column, row).Packed();
    }
  }
  x_ += width;
  rowHeight_ = std::max(rowHeight_, height);
  return place;
}

void Atlas::Write(const std::filesystem::path& folder) const {
  for (int i = 0; i < int(pages_.size()); ++i) {
    const std::filesystem::path path = folder / ("page" + std::to_string(i) + ".rgba");
    // A game that is running has the old file mapped, and would crash if that were overwritten.
    std::filesystem::remove(path);
    std::ofstream file(path, std::ios::binary);
    Page page = pages_[i];
    for (int side = Side; side >= Side / 4; side /= 2) {
      file.write(reinterpret_cast<const char*>(page.data()), std::streamsize(page.size() * sizeof(page[0])));
      page = Halved(page, side);
    }
    if (!file.flush()) throw std::runtime_error("Cannot write " + folder.string());
  }
}
