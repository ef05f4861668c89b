/*
 * Starts three scale tweens and a hop at once, which follow each other by their delays alone. With
 * the defaults it ducks at 0, stretches at 0.1, begins to settle at 0.2 and hops at 0.4 seconds.
 */
#include "shell/juice/SimpleSwell.h"

#include "engine/tween/Tween.h"

namespace omnira {

void SimpleSwell::Swellergize(SceneObject& object, float delay, float extraJumpDelay) const {
  constexpr float UnitsPerMagnitude = 20;
  const float ducked = delay + anticipationTime;
  tween::ScaleTo(&object, anticipationScale, anticipationTime).Delay(delay).With(Ease::OutSine);
  tween::ScaleTo(&object, SwellScale, 0.05f).Delay(ducked).With(Ease::OutSine);
  tween::ScaleTo(&object, homeScale, 0.5f).Delay(ducked + 0.1f).With(Ease::InSine);
  // The goal is the position at the time of this call, so the hop ends there even if the object is
  // moved meanwhile.
  tween::JumpLocalTo(&object, object.LocalPosition(), jumpMagnitude * UnitsPerMagnitude, 1, 0.2f)
      .Delay(ducked + extraJumpDelay);
}

}  // namespace omnira
