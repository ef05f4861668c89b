#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

// A component that works out its object's local position in place of the stored one, as a `Rectangle` does
// from its anchors. It calls `SceneObject::PlaceChanged` whenever its answer changes by itself.
class Placement {
 public:
  virtual ~Placement() = default;
  virtual Vec3 LocalPosition() const = 0;
  virtual void SetLocalPosition(Vec3 position) = 0;
};

}  // namespace engine
