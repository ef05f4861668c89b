/*
 * Works out where a widget lies from its parent's box, its anchors and its pivot. Only the
 * settings are stored; sizes, boxes and anchor points are computed on each call, which may ask one
 * rectangle after another up the tree.
 */
#include "engine/ui/Rectangle.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void Rectangle::SetAnchors(Vec2 min, Vec2 max) {
  state_.AnchorMin = min;
  state_.AnchorMax = max;
  Object().PlaceChanged();
}

void Rectangle::SetPivot(Vec2 pivot) {
  state_.Pivot = pivot;
  Object().PlaceChanged();
}

void Rectangle::SetAnchoredPosition(Vec2 position) {
  state_.Anchored = position;
  Object().PlaceChanged();
}

Vec2 Rectangle::Size() const {
  // Anchors that coincide leave no room between them, so the parent needn't be asked.
  if (state_.AnchorMin == state_.AnchorMax) return state_.Beyond;
  return ParentBox().Size() * (state_.AnchorMax - state_.AnchorMin) + state_.Beyond;
}

void Rectangle::SetSize(Vec2 size) {
  // Size grows one to one with Beyond, so the missing difference is added. In a room of 320 with
  // Beyond -20, the size 300 becomes 250 through Beyond -70.
  SetBeyond(state_.Beyond + size - Size());
}

void Rectangle::SetBeyond(Vec2 beyond) {
  if (beyond == state_.Beyond) return;
  state_.Beyond = beyond;
  Object().PlaceChanged();
}

Rect Rectangle::Box() const {
  const Vec2 size = Size(), corner = size * state_.Pivot * -1;
  return {corner, corner + size};
}

std::array<Vec3, 4> Rectangle::WorldCorners() const {
  const Rect box = Box();
  const Affine& world = Object().ToWorld();
  return {world.Apply(box.Min), world.Apply({box.Min.X, box.Max.Y}), world.Apply(box.Max),
          world.Apply({box.Max.X, box.Min.Y})};
}

bool Rectangle::Contains(Vec3 place) const {
  return Box().Contains(Object().ToWorld().Inverse().Apply(place.Flat()));
}

Vec3 Rectangle::LocalPosition() const {
  return {AnchorPoint() + state_.Anchored, state_.Depth};
}

void Rectangle::SetLocalPosition(Vec3 position) {
  // Undoes LocalPosition, so that reading it gives the same place back.
  state_.Anchored = position.Flat() - AnchorPoint();
  state_.Depth = position.Z;
}

std::unique_ptr<Component> Rectangle::CopyOfLooks() const {
  return std::make_unique<Rectangle>(*this);
}

Rect Rectangle::ParentBox() const {
  const SceneObject* parent = Object().Parent();
  const auto* above = parent ? dynamic_cast<const Rectangle*>(parent->PlacedBy()) : nullptr;
  return above ? above->Box() : Rect();
}

Vec2 Rectangle::AnchorPoint() const {
  const Rect room = ParentBox();
  // Anchors at 0.2 and 0.8 with a pivot of 0.25 give 0.35; in a parent from -100 to 100 that is
  // -30.
  const Vec2 share = state_.AnchorMin + (state_.AnchorMax - state_.AnchorMin) * state_.Pivot;
  return room.Min + room.Size() * share;
}

}  // namespace engine
