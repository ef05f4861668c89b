#pragma once

#include <cstdint>
#include <vector>

#include "engine/world/Drawable.h"
#include "engine/world/Painter.h"

namespace engine {

// Gathers rectangles of the atlas and hands them to the painter in as few calls as their order allows.
class Quads {
 public:
  Quads(Painter& painter, const DrawPlace& place, Blend blend = Blend::Normal)
      : painter_(painter), place_(place), blend_(blend) {}
  ~Quads() { Finish(); }
  Quads(const Quads&) = delete;
  Quads& operator=(const Quads&) = delete;

  // Stretches a part of a page over a box of the object's own space.
  void Add(int page, const Rect& texels, const Rect& box, Color tint) {
    Add(page, texels, box, tint, tint, 0);
  }
  // With a colour above and below, and the upper side moved to the right by `slant`.
  void Add(int page, const Rect& texels, const Rect& box, Color above, Color below, float slant);
  // Draws what was added so far. What follows may be of another scale.
  void Finish();

 private:
  Painter& painter_;
  const DrawPlace& place_;
  Blend blend_;
  int page_ = 0;
  std::vector<Vertex> vertices_;
  std::vector<std::uint16_t> corners_;
};

}  // namespace engine
