#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Rectangle.h"
#include "foundation/Prelude.h"

namespace omnira {

// The place with one coordinate replaced.
[[nodiscard]] inline Vec3 SetX(Vec3 place, float x) {
  return {x, place.Y, place.Z};
}
[[nodiscard]] inline Vec3 SetY(Vec3 place, float y) {
  return {place.X, y, place.Z};
}
[[nodiscard]] inline Vec3 SetZ(Vec3 place, float z) {
  return {place.X, place.Y, z};
}

// One coordinate of an object's local position; the others stay.
inline void SetLocalX(SceneObject& object, float x) {
  object.SetLocalPosition(SetX(object.LocalPosition(), x));
}
inline void SetLocalY(SceneObject& object, float y) {
  object.SetLocalPosition(SetY(object.LocalPosition(), y));
}
inline void SetLocalZ(SceneObject& object, float z) {  // never in play
  object.SetLocalPosition(SetZ(object.LocalPosition(), z));
}

// The same for a widget's anchored position.
inline void SetAnchoredX(Rectangle& frame, float x) {
  frame.SetAnchoredPosition({x, frame.AnchoredPosition().Y});
}
inline void SetAnchoredY(Rectangle& frame, float y) {
  frame.SetAnchoredPosition({frame.AnchoredPosition().X, y});
}

// Of any text or picture, on a canvas or in the world; its colour stays.
void SetA(auto& look, float alpha) {  // never in play
  look.SetAlpha(alpha);
}

// Those right below it, as they are now: the list stays good while they come and go.
inline std::vector<Ref<SceneObject>> GetAllChildren(const SceneObject& parent) {  // never in play
  std::vector<Ref<SceneObject>> children;
  for (const auto& child : parent.Children()) children.emplace_back(child.get());
  return children;
}

}  // namespace omnira
