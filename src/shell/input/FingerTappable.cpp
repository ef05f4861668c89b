/*
 * Answers a tap with an optional punch or turn of the object, then tells the listeners.
 */
#include "shell/input/FingerTappable.h"

#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"

namespace omnira {

void FingerTappable::Tap() {
  // A reaction still running isn't started again, so fast taps don't pile up tweens, yet each tap
  // reaches the listeners.
  if (!reacting_.Running()) React();
  if (OnTap.Empty()) return Log::Warning("Tapped " + Object().Name + " but nobody cares");
  OnTap(Object());
}

void FingerTappable::React() {
  if (reaction == ReactionType::Punch) reacting_ = tween::PunchScale(&Object(), {0.1f, 0.1f, 0.1f}, 0.3f);
  if (reaction == ReactionType::Rotate) reacting_ = tween::PunchRotation(&Object(), 30, 0.6f);
}

}  // namespace omnira
