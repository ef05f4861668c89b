#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

class Painter;

// What a drawing component gets from the tree above it.
struct DrawPlace {
  Affine ToWindow;  // from the object's own space to window pixels, Y upwards
  float Alpha = 1;  // of all groups above
};

// Implemented by every component that can be seen: sprites, particles, images, labels. The scene is drawn as
// one tree: under a canvas in the order of the tree, in the world by sorting layer, order, then depth.
class Drawable {
 public:
  virtual ~Drawable() = default;
  virtual void Draw(Painter& painter, const DrawPlace& place) = 0;
};

}  // namespace engine
