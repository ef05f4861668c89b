/*
 * Narrows the clip to the upright box around the rectangle's corners in window pixels, within the
 * clip that already holds, so a mask inside another can't show more than the outer one.
 */
#include "engine/ui/Mask.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace engine {

void Mask::Shape(DrawScope& scope) {
  constexpr float Far = 1e9f;
  // Begins inside out, so that the first corner sets all four sides.
  Rect shown{{Far, Far}, {-Far, -Far}};
  for (const Vec3 corner : Object().Get<Rectangle>().WorldCorners()) {
    const Vec2 pixel = scope.ToWindow.Apply(corner.Flat());
    shown.Min = {std::min(shown.Min.X, pixel.X), std::min(shown.Min.Y, pixel.Y)};
    shown.Max = {std::max(shown.Max.X, pixel.X), std::max(shown.Max.Y, pixel.Y)};
  }
  if (scope.Clip) {
    shown.Min = {std::max(shown.Min.X, scope.Clip->Min.X), std::max(shown.Min.Y, scope.Clip->Min.Y)};
    shown.Max = {std::min(shown.Max.X, scope.Clip->Max.X), std::min(shown.Max.Y, scope.Clip->Max.Y)};
  }
  scope.Clip = shown;
}

}  // namespace engine
