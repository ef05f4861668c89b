#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// One coordinate of an object's local position; the others stay.
inline void SetLocalX(SceneObject& object, float x) {
  const Vec3 place = object.LocalPosition();
  object.SetLocalPosition({x, place.Y, place.Z});
}
inline void SetLocalY(SceneObject& object, float y) {
  const Vec3 place = object.LocalPosition();
  object.SetLocalPosition({place.X, y, place.Z});
}
inline void SetLocalZ(SceneObject& object, float z) {
  const Vec3 place = object.LocalPosition();
  object.SetLocalPosition({place.X, place.Y, z});
}

}  // namespace omnira
