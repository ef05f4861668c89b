#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"
#include "engine/world/Drawable.h"
#include "engine/world/View.h"

namespace engine {

// Where widgets live: an upright sheet of fixed size, fitted whole into the window and seen by a fixed camera
// of its own, where one unit of the world is `UnitsPerWorldUnit` long. All below it is drawn in the order of
// the tree.
class Canvas final : public Drawable, public View {
 public:
  // A new root of the scene, or below a parent that isn't part of a canvas.
  static Canvas& Create(std::string name, Vec2 size, SceneObject* parent = nullptr);
  // The one that a widget lies on, or none.
  static Canvas* Above(const SceneObject& widget) { return widget.FindAbove<Canvas>(); }

  Sorting Place{Sorting::Canvases};
  bool CatchesRays = true;

  float UnitsPerPixel() const;
  Affine Projection() const override;
  void Shape(DrawScope& scope) override;
};

}  // namespace engine
