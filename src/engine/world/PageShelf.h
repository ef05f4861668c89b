#pragma once

#include <compare>
#include <cstddef>
#include <map>
#include <vector>

namespace engine {

// Which copies of the atlas's pages the graphics card holds. What the screen needs is there; what it no
// longer needs stays while there is room, the latest longest.
class PageShelf {
 public:
  struct Copy {
    int Page = 0, Level = 0;

    auto operator<=>(const Copy&) const = default;
    std::size_t Bytes() const;
  };

  // For this frame. Answers whether it has to be brought.
  bool Need(Copy copy);
  // After each frame: those that have to go.
  std::vector<Copy> EndFrame();
  void Clear() { lastNeeded_.clear(); }
  std::size_t Bytes() const;

 private:
  std::map<Copy, long> lastNeeded_;  // the frame
  long frame_ = 0;
};

}  // namespace engine
