#pragma once

#include <algorithm>
#include <limits>

#include "engine/scene/Geometry.h"

// What two rectangles make together.
namespace engine {

inline constexpr float Endless = std::numeric_limits<float>::infinity();
// Lies around nothing: whatever is added to it is all of it.
inline constexpr Rect NoBox{{Endless, Endless}, {-Endless, -Endless}};

inline bool IsEmpty(const Rect& box) {
  return box.Max.X <= box.Min.X || box.Max.Y <= box.Min.Y;
}

inline Rect Common(const Rect& a, const Rect& b) {
  return {{std::max(a.Min.X, b.Min.X), std::max(a.Min.Y, b.Min.Y)},
          {std::min(a.Max.X, b.Max.X), std::min(a.Max.Y, b.Max.Y)}};
}

inline Rect Around(const Rect& a, const Rect& b) {
  return {{std::min(a.Min.X, b.Min.X), std::min(a.Min.Y, b.Min.Y)},
          {std::max(a.Max.X, b.Max.X), std::max(a.Max.Y, b.Max.Y)}};
}

inline Rect Grown(const Rect& box, float by) {
  return {box.Min - Vec2{by, by}, box.Max + Vec2{by, by}};
}

// Upright again, around where its corners have come.
inline Rect Moved(const Affine& by, const Rect& box) {
  Rect moved = NoBox;
  if (IsEmpty(box)) return moved;
  for (const Vec2 corner : {box.Min, box.Max, Vec2{box.Min.X, box.Max.Y}, Vec2{box.Max.X, box.Min.Y}})
    moved = Around(moved, {by.Apply(corner), by.Apply(corner)});
  return moved;
}

}  // namespace engine
