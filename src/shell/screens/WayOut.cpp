/*
 * Halves the opacity of a leaving button while it is barred, worked out anew at each drawing, so
 * there is no state to reset.
 */
#include "shell/screens/WayOut.h"

#include "engine/scene/SceneObject.h"
#include "shell/input/qzInputModule.h"

namespace omnira {

bool WayOut::IsBarred() const {
  const auto* screen = Object().FindAbove<IKeepsPlayerIn>();
  const auto& presses = qzInputModule::Get();
  // Without such a screen above it and without an input module, nothing bars it.
  return (screen && screen->KeepsPlayerIn()) || (presses && presses->IsHeldBack(Object()));
}

void WayOut::Shape(DrawScope& scope) {
  constexpr float BarredAlpha = 0.5f;
  if (IsBarred()) scope.Alpha *= BarredAlpha;
}

}  // namespace omnira
