#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "foundation/Prelude.h"

namespace omnira {

// From the world, which the camera passes by, to the screens, which stay where they are.
struct ScreenPlaces {
  // Where a widget, or something in the world, is seen on a canvas.
  static Vec3 On(const Canvas& canvas, const SceneObject& seen);
  // Takes something out of the world and puts it onto a widget, where it looks the same.
  static void Lift(SceneObject& object, SceneObject& widget);
};

}  // namespace omnira
