#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/world/Sorting.h"

namespace engine {

class Painter;

// What a drawing component gets from the tree above it.
struct DrawPlace {
  Affine ToWindow;  // from the object's own space to window pixels, Y upwards
  float Alpha = 1;  // of all groups above
};

// What holds for a part of the tree, as the components above left it.
struct DrawScope {
  Affine ToWindow;                // from the scene's places
  float Alpha = 1;                // less where groups fade
  std::optional<Rect> Clip;       // in window pixels
  std::optional<Sorting> Canvas;  // what is below a canvas stands there, in the order of the tree
  std::optional<Sorting> Group;   // the same for a group of the world, sorted among itself
  bool CatchesRays = true;
  bool ForFinger = false;  // which feels things where they rest, however they swing or sink
};

// A component with a part in how the scene looks: sprites, particles, images and labels are seen themselves,
// canvases, groups and masks change how all below them is seen. The scene is drawn as one tree: under a
// canvas in the order of the tree, in the world by sorting layer, order, then depth.
class Drawable : public Component {
 public:
  // Takes the size that its content asks for and puts what is below in its place; whatever didn't change
  // stays.
  virtual void Settle() {}
  // Asked before its object and all below are drawn.
  virtual void Shape(DrawScope& scope) { (void)scope; }
  virtual void Draw(Painter& painter, const DrawPlace& place) { (void)painter, (void)place; }
  // In the world. Below a canvas nobody asks.
  virtual Sorting Standing() const { return {}; }
  // Whether a press at this place of its own space ends here.
  virtual bool Catches(Vec2 place) const { return (void)place, false; }

  Drawable* AsDrawable() final { return this; }
};

}  // namespace engine
