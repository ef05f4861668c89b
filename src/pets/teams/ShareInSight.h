#pragma once

#include <algorithm>

#include "engine/ui/ListView.h"
#include "foundation/Prelude.h"

namespace omnira {

// How much of a widget in a list has come over the list's upper or lower edge, from 0 to 1.
inline float ShareInSight(const SceneObject& widget) {
  const SceneObject& list = widget.FindAbove<ListView>()->Object();
  const Rect window = list.Get<Rectangle>().Box();
  const float y = list.ToWorld().Inverse().Apply(widget.Position().Flat()).Y;
  const float inside = std::min(window.Max.Y - y, y - window.Min.Y);
  return std::clamp(0.5f + inside / widget.Get<Rectangle>().Size().Y, 0.0f, 1.0f);
}

}  // namespace omnira
