/*
 * Starts both tweens at once; the fall waits timeToApex + timeAtApex, so with the defaults it
 * begins after 0.5 seconds.
 */
#include "shell/juice/Bouncedown.h"

#include "engine/tween/Tween.h"

namespace omnira {

void Bouncedown::DoIt(SceneObject& object) const {
  tween::MoveLocalBy(&object, {0, distanceUp}, timeToApex).With(upEaseType);
  tween::MoveLocalBy(&object, {0, -distanceDown}, timeToBottom)
      .Delay(timeToApex + timeAtApex)
      .With(downEaseType)
      .OnEnd(callback);
}

}  // namespace omnira
