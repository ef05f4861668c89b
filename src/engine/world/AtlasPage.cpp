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

const AtlasPage& AtlasPage::Get(int number) {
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

  const auto* pixels = static_cast<const std::uint32_t*>(bytes);
  const double all = double(about.st_size) / sizeof(std::uint32_t);
  side_ = int(std::lround(std::sqrt(all / (1 + 1 / 4.0 + 1 / 16.0))));
  for (int level = 0; level < Levels; ++level) {
    const std::size_t count = std::size_t(Side(level)) * Side(level);
    levels_[level] = {pixels, count};
    pixels += count;
  }
}

int AtlasPage::LevelFor(const Vertex& a, const Vertex& b, const Vertex& c) const {
  const auto area = [](Vec2 from, Vec2 to, Vec2 other) {
    const Vec2 first = to - from, second = other - from;
    return std::abs(first.X * second.Y - first.Y * second.X);
  };
  const float onPage = area(a.Texel, b.Texel, c.Texel) * float(side_) * float(side_);
  const float onWindow = area(a.Place, b.Place, c.Place);
  int level = 0;
  // Smooth drawing mixes four pixels of the page, which is enough down to half size.
  for (float most = 4 * onWindow; level < Levels - 1 && onPage > most; most *= 4) ++level;
  return level;
}

}  // namespace engine
