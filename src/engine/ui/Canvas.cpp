/*
 * Gives a canvas its scale in the window and hands it to the drawing below.
 */
#include "engine/ui/Canvas.h"

#include "engine/input/Input.h"

namespace engine {

Canvas& Canvas::Create(std::string name, Vec2 size, SceneObject* parent) {
  SceneObject& object = SceneObject::Create(std::move(name), parent);
  object.Add<Rectangle>().SetSize(size);
  // Undoes the factor in Projection, so that a length of 1 on the canvas ends up as 1 /
  // UnitsPerPixel() pixels.
  object.SetLocalScale(1 / UnitsPerWorldUnit);
  return object.Add<Canvas>();
}

float Canvas::UnitsPerPixel() const {
  return 1 / Fit(Object().Get<Rectangle>().Size(), Input::WindowSize());
}

Affine Canvas::Projection() const {
  const float scale = UnitsPerWorldUnit / UnitsPerPixel();
  return Affine::At(Input::WindowSize() * 0.5f, 0, {scale, scale});
}

void Canvas::Shape(DrawScope& scope) {
  scope.ToWindow = Projection();
  scope.Canvas = Place;
  scope.CatchesRays = CatchesRays;
}

}  // namespace engine
