#include "engine/world/PageShelf.h"

#include <algorithm>

#include "engine/world/AtlasPage.h"

namespace engine {

namespace {
constexpr std::size_t RoomInBytes = 128 << 20;
}

std::size_t PageShelf::Copy::Bytes() const {
  const auto side = std::size_t(AtlasPage::Get(Page).Side(Level));
  return side * side * sizeof(std::uint32_t);
}

bool PageShelf::Need(Copy copy) {
  const auto [entry, isNew] = lastNeeded_.try_emplace(copy);
  entry->second = frame_;
  return isNew;
}

std::vector<PageShelf::Copy> PageShelf::EndFrame() {
  std::vector<Copy> leaving;
  for (std::size_t bytes = Bytes(); bytes > RoomInBytes;) {
    const auto oldest =
        std::ranges::min_element(lastNeeded_, {}, [](const auto& entry) { return entry.second; });
    if (oldest->second == frame_) break;
    bytes -= oldest->first.Bytes();
    leaving.push_back(oldest->first);
    lastNeeded_.erase(oldest);
  }
  ++frame_;
  return leaving;
}

std::size_t PageShelf::Bytes() const {
  std::size_t bytes = 0;
  for (const auto& [copy, frame] : lastNeeded_) bytes += copy.Bytes();
  return bytes;
}

}  // namespace engine
