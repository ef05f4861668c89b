/*
 * Brings world positions and sizes onto a canvas by way of window pixels, the measure that both
 * sides share.
 */
#include "shell/screens/ScreenPlaces.h"

#include <cmath>

#include "engine/world/Camera.h"

namespace omnira {
namespace {

// How long one unit of the object's own space is in the window.
float PixelsPerUnit(const View& view, const SceneObject& object) {
  const Affine toWindow = view.Projection() * object.ToWorld();
  // With A 3 and B 4 this is 5.
  return std::hypot(toWindow.A, toWindow.B);
}

}  // namespace

Vec3 ScreenPlaces::On(const Canvas& canvas, const SceneObject& seen) {
  if (Canvas::Above(seen)) return seen.Position();
  return canvas.FromWindow(Camera::Get()->ToWindow(seen.Position()));
}

void ScreenPlaces::Lift(SceneObject& object, SceneObject& widget) {
  // The widget must lie below a canvas.
  const Canvas& canvas = *Canvas::Above(widget);
  // Place and pixels are taken before the change of parent, since afterwards the object counts as
  // part of the canvas.
  const Vec3 place = On(canvas, object);
  const float pixels = PixelsPerUnit(*Camera::Get(), object);
  object.SetParent(&widget);
  object.SetPosition(place);
  // 100 pixels per unit before and 50 on the widget give a scale of 2.
  object.SetLocalScale(pixels / PixelsPerUnit(canvas, widget));
}

}  // namespace omnira
