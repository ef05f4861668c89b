#include "shell/screens/WayOut.h"

#include "engine/scene/SceneObject.h"

namespace omnira {

bool WayOut::IsBarred() const {
  const auto* screen = Object().FindAbove<IKeepsPlayerIn>();
  return screen && screen->KeepsPlayerIn();
}

void WayOut::Shape(DrawScope& scope) {
  constexpr float BarredAlpha = 0.5f;
  if (IsBarred()) scope.Alpha *= BarredAlpha;
}

}  // namespace omnira
