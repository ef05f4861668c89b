#include "Atlas.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>
#include <string>

namespace {

// Around each picture its outermost pixels go on, so that neither smooth drawing nor the smaller copies mix
// in a neighbour. Places are multiples of it, so that the quarter size starts a pixel with each picture.
constexpr int Margin = 4;
// Room for ten by ten pictures of the usual 128 pixels. The larger one is for the letters and the kit, which
// must lie together, and for the widest of all.
constexpr int Side = 10 * (128 + 2 * Margin), LargestSide = 2048;
// What was begun earlier may be filled up, but only a little earlier: the rest is seen elsewhere.
constexpr std::size_t PagesInWork = 3;

int WithMargins(int length) {
  return (length + 3 * Margin - 1) / Margin * Margin;
}

}  // namespace

bool Atlas::Page::Take(int width, int height, int& x, int& y) {
  const int columns = width / Step, last = int(heights_.size()) - columns;
  int best = Side - height + 1, at = -1;
  for (int left = 0; left <= last; ++left) {
    const int top = *std::max_element(&heights_[left], &heights_[left] + columns);
    if (top < best) best = top, at = left;
  }
  if (at < 0) return false;
  std::fill_n(&heights_[at], columns, best + height);
  x = at * Step;
  y = best;
  return true;
}

Atlas::Place Atlas::Add(const Image& image) {
  Pixels pixels;
  pixels.reserve(std::size_t(image.Width()) * image.Height());
  for (int y = 0; y < image.Height(); ++y)
    for (int x = 0; x < image.Width(); ++x) pixels.push_back(image.At(x, y).Packed());
  const auto [entry, isNew] = places_.try_emplace({image.Width(), std::move(pixels)});
  if (isNew) entry->second = PutOnAPage(image, entry->first.second);
  return entry->second;
}

Atlas::Place Atlas::PutOnAPage(const Image& image, const Pixels& pixels) {
  const int width = WithMargins(image.Width()), height = WithMargins(image.Height());
  if (std::max(width, height) > LargestSide) throw std::runtime_error("a picture is larger than a page");
  int x = 0, y = 0;
  std::size_t number = pages_.size() - std::min(pages_.size(), PagesInWork);
  while (number < pages_.size() &&
         !(pages_[number].Side >= width && pages_[number].Take(width, height, x, y)))
    ++number;
  if (number == pages_.size()) {
    const bool isLarge = pages_.empty() || std::max(width, height) > Side;
    pages_.emplace_back(isLarge ? LargestSide : Side).Take(width, height, x, y);
  }

  Page& page = pages_[number];
  for (int row = 0; row < height; ++row) {
    const std::uint32_t* from =
        &pixels[std::size_t(std::clamp(row - Margin, 0, image.Height() - 1)) * image.Width()];
    std::uint32_t* to = &page.Sheet[std::size_t(y + row) * page.Side + x];
    for (int column = 0; column < width; ++column)
      to[column] = from[std::clamp(column - Margin, 0, image.Width() - 1)];
  }
  const auto texel = [&](int pixel) { return float(pixel) / float(page.Side); };
  return {int(number),
          {texel(x + Margin), texel(y + Margin), texel(x + Margin + image.Width()),
           texel(y + Margin + image.Height())}};
}

void Atlas::Write(const std::filesystem::path& folder) const {
  // A game that is running has the old files mapped, and would crash if they were overwritten.
  for (const auto& old : std::filesystem::directory_iterator(folder))
    if (old.path().extension() == ".rgba") std::filesystem::remove(old);
  for (std::size_t i = 0; i < pages_.size(); ++i) {
    const Pixels& sheet = pages_[i].Sheet;
    std::ofstream file(folder / ("page" + std::to_string(i) + ".rgba"), std::ios::binary);
    file.write(reinterpret_cast<const char*>(sheet.data()), std::streamsize(sheet.size() * sizeof(sheet[0])));
    if (!file.flush()) throw std::runtime_error("Cannot write " + folder.string());
  }
}
