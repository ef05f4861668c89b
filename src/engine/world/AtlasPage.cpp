/*
 * Maps baked pages into memory and gives out their pixels at three sizes. LevelFor chooses the
 * size for a triangle; Pixels makes a smaller copy from the next larger one and keeps it, while
 * Cut makes just a part and keeps nothing.
 */
#include "engine/world/AtlasPage.h"

#include <cmath>
#include <deque>
#include <stdexcept>
#include <string>
#include <sys/mman.h>
#include <sys/stat.h>

#include "engine/store/FileDescriptor.h"
#include "engine/store/Folders.h"
#include "engine/world/Painter.h"

namespace engine {

namespace {

// Each pixel is the mean of four.
std::vector<std::uint32_t> Halved(std::span<const std::uint32_t> pixels, int width) {
  const std::size_t half = std::size_t(width) / 2;
  std::vector<std::uint32_t> copy(pixels.size() / 4);
  for (std::size_t y = 0; y < copy.size() / half; ++y) {
    const std::uint32_t *above = &pixels[y * 2 * width], *below = above + width;
    std::uint32_t* to = &copy[y * half];
    for (std::size_t x = 0; x < half; ++x) {
      // Two bytes share a word with 16 bits for each, so four of them add up to at most 1022
      // without spilling over. The 2 rounds to the nearest: 10, 11, 11, 11 give 45, and a quarter
      // of that is 11.
      std::uint32_t even = 0x00020002, odd = 0x00020002;
      for (const std::uint32_t pixel : {above[2 * x], above[2 * x + 1], below[2 * x], below[2 * x + 1]})
        even += pixel & 0x00FF00FF, odd += (pixel >> 8) & 0x00FF00FF;
      to[x] = ((even >> 2) & 0x00FF00FF) | ((odd >> 2) & 0x00FF00FF) << 8;
    }
  }
  return copy;
}

}  // namespace

AtlasPage& AtlasPage::Get(int number) {
  // A deque leaves its elements in place as it grows at the end, so references given out earlier
  // hold. Asking for page 3 also opens 0 to 2.
  static std::deque<AtlasPage> pages;
  while (int(pages.size()) <= number) pages.push_back(AtlasPage(int(pages.size())));
  return pages[number];
}

AtlasPage::AtlasPage(int number) {
  const std::string path = Folders::Baked() + "/page" + std::to_string(number) + ".rgba";
  const FileDescriptor file(path, O_RDONLY);
  struct stat about{};
  if (file < 0 || fstat(file, &about) != 0) throw std::runtime_error("Cannot open " + path);
  void* bytes = mmap(nullptr, std::size_t(about.st_size), PROT_READ, MAP_PRIVATE, file, 0);
  if (bytes == MAP_FAILED) throw std::runtime_error("Cannot read " + path);
  // The mapping outlasts the closing of the file, so the span needs no copy.
  whole_ = {static_cast<const std::uint32_t*>(bytes), std::size_t(about.st_size) / sizeof(std::uint32_t)};
  // The file has no header, so the side follows from its length: 4194304 pixels make 2048.
  side_ = int(std::lround(std::sqrt(double(whole_.size()))));
}

std::span<const std::uint32_t> AtlasPage::Pixels(int level) {
  if (level == 0) return whole_;
  // Level 2 makes level 1 on its way. A copy isn't changed once filled, so spans of it stay valid.
  if (copies_[level].empty()) copies_[level] = Halved(Pixels(level - 1), Side(level - 1));
  return copies_[level];
}

std::vector<std::uint32_t> AtlasPage::Cut(int level, Part part) const {
  const auto [left, top, width, height] = part;
  // The part is counted in pixels of its level: 10 by 10 at level 2 reads 40 by 40 of the page.
  if (level > 0) return Halved(Cut(level - 1, {2 * left, 2 * top, 2 * width, 2 * height}), 2 * width);
  std::vector<std::uint32_t> pixels;
  pixels.reserve(std::size_t(width) * height);
  for (int row = top; row < top + height; ++row) {
    const auto from = whole_.subspan(std::size_t(row) * side_ + left, width);
    pixels.insert(pixels.end(), from.begin(), from.end());
  }
  return pixels;
}

int AtlasPage::LevelFor(const Vertex& a, const Vertex& b, const Vertex& c) const {
  const auto area = [](Vec2 from, Vec2 to, Vec2 other) {
    const Vec2 first = to - from, second = other - from;
    return std::abs(first.X * second.Y - first.Y * second.X);
  };
  const float onPage = area(a.Texel, b.Texel, c.Texel) * float(side_) * float(side_);
  const float onWindow = area(a.Place, b.Place, c.Place);
  // With 1000 pixels on the page and 100 on the window, 1000 is above 400 but not above 1600,
  // which gives level 1.
  int level = 0;
  // Smooth drawing mixes four pixels of the page, which is enough down to half size.
  for (float most = 4 * onWindow; level < Levels - 1 && onPage > most; most *= 4) ++level;
  return level;
}

}  // namespace engine
