/*
 * Finds what is touched in the world. Each shape is a core rectangle with a radius around it: a
 * box has no radius, a circle has a core of a single point. Both searches visit the enabled
 * colliders below all scene roots and compare by DistanceTo.
 */
#include "engine/world/Collider.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/Scenes.h"
#include "engine/world/Camera.h"

namespace engine {
namespace {

float ScaleOf(const Affine& world) {
  // The determinant is the growth in area, so its root is that in length: twice as large on both
  // axes gives 4, then 2. Mirroring makes it negative.
  return std::sqrt(std::abs(world.A * world.D - world.B * world.C));
}

template <class Act>
void ForEachCollider(Act&& act) {
  for (const auto& root : Scenes::Roots())
    for (Collider* collider : root->AllBelow<Collider>())
      if (collider->Enabled()) act(*collider);
}

}  // namespace

// From the outline, in world units; negative within. Exact as long as both axes are scaled alike.
float Collider::DistanceTo(Vec2 place) const {
  const Affine& world = Object().ToWorld();
  const float scale = ScaleOf(world);
  // Scaled to nothing, it has no inverse and touches nothing.
  if (scale == 0) return std::numeric_limits<float>::infinity();
  const Vec2 inside = world.Inverse().Apply(place);
  const Vec2 nearest{std::clamp(inside.X, core_.Min.X, core_.Max.X),
                     std::clamp(inside.Y, core_.Min.Y, core_.Max.Y)};
  return world.ApplyTurn(inside - nearest).Length() - radius_ * scale;
}

bool Collider::Contains(Vec3 place) const {
  return DistanceTo(place.Flat()) <= 0;
}

Collider* Collider::At(Vec2 pixel) {
  const Camera* camera = Camera::Get().Get();
  if (!camera) return nullptr;
  const Vec3 place = camera->FromWindow(pixel);
  Collider* nearest = nullptr;
  ForEachCollider([&](Collider& collider) {
    if (!collider.Contains(place)) return;
    // On equal depth, the one visited later wins.
    if (!nearest || collider.Object().Position().Z <= nearest->Object().Position().Z) nearest = &collider;
  });
  return nearest;
}

void Collider::FindTouched(std::vector<Collider*>& found) const {
  const Affine& world = Object().ToWorld();
  const Vec2 middle = world.Apply(core_.Center());
  const float reach = radius_ * ScaleOf(world);
  ForEachCollider([&](Collider& other) {
    // Adds to the list without clearing it.
    if (&other != this && other.DistanceTo(middle) <= reach) found.push_back(&other);
  });
}

}  // namespace engine
