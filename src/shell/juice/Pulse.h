#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// What waits for a press swells and shrinks without end, also while the game stands still. An object has one
// pulse at a time.
//
//   Pulse{.Peak = 1.1f}.Start(ClaimButton->Object());
struct Pulse {
  float Rest = 1, Peak = 1.2f;
  float Seconds = 0.3f;  // each way
  float DelaySeconds = 0;
  Ease Easing = Ease::InOutSine;

  void Start(SceneObject& object) const;
  // It is at rest again at once. Does nothing to an object that doesn't pulse.
  static void Stop(SceneObject& object);
  static bool IsOn(const SceneObject& object);
};

}  // namespace omnira
