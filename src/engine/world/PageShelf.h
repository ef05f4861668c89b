#pragma once

#include <compare>
#include <cstddef>
#include <cstdint>
#include <map>
#include <span>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/world/AtlasPage.h"

namespace engine {

struct Vertex;

// Which copies of the atlas's pages the graphics card holds, and which parts of them have been brought. What
// the screen needs is there; what it no longer needs stays while there is room, the latest longest.
class PageShelf {
 public:
  struct Copy {
    int Page = 0, Level = 0;

    auto operator<=>(const Copy&) const = default;
    std::size_t Bytes() const;
  };

  // For these triangles, in this frame, as far as they lie in what is `shown` of the window. Answers the
  // parts that have to be brought first.
  std::vector<AtlasPage::Part> Need(Copy copy, std::span<const Vertex> vertices,
                                    std::span<const std::uint16_t> corners, Rect shown);
  // After each frame: those that have to go.
  std::vector<Copy> EndFrame();
  void Clear() { held_.clear(); }
  std::size_t Bytes() const;

 private:
  struct Held {
    long LastNeeded = 0;        // the frame
    std::vector<bool> Brought;  // its blocks, row by row
  };

  std::map<Copy, Held> held_;
  long frame_ = 0;
};

}  // namespace engine
