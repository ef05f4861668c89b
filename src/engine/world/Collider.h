#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"

namespace engine {

// The part of its object that a finger can touch in the world. It turns and grows with the object; switched
// off, nothing finds it.
class Collider final : public Component {
 public:
  // A box, or a circle, around a middle in the object's own space.
  explicit Collider(Vec2 size, Vec2 middle = {}) : core_{middle - size * 0.5f, middle + size * 0.5f} {}
  explicit Collider(float radius, Vec2 middle = {}) : core_{middle, middle}, radius_(radius) {}

  bool Contains(Vec3 place) const;
  // The one at this place of the window that is nearest to the camera.
  static Collider* At(Vec2 pixel);
  // All others that overlap this circle.
  void FindTouched(std::vector<Collider*>& found) const;

 private:
  float DistanceTo(Vec2 place) const;

  Rect core_;
  float radius_ = 0;  // beyond the core
};

}  // namespace engine
