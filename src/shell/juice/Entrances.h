#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

// The ways in which a part of a screen comes into sight. Those that answer a tween can be delayed by it:
//
//   PopUp(Card->Object(), 0.3f).Delay(0.2f);

// Grows out of nothing, a little too far.
Tween PopUp(SceneObject& object, float seconds, float scale = 1);

// From unseen, whatever it was fading to. The part is an image, a label, a sprite or a group.
template <class Part>
Tween FadeIn(Part& part, float seconds, float alpha = 1) {
  tween::Kill(&part);
  part.Object().SetActive(true);
  part.SetAlpha(0);
  return tween::FadeTo(&part, alpha, seconds);
}

// In seconds.
struct GlimpseTimes {
  float In;
  float GoesAt;  // since it began to come
  float Out;
};

// Fades in, stays, and fades out again. Answers the fading out.
template <class Part>
Tween Glimpse(Part& part, GlimpseTimes times) {
  FadeIn(part, times.In);
  return tween::FadeTo(&part, 0, times.Out).Delay(times.GoesAt);
}

// The text that it has now, letter by letter.
Tween TypeOut(Label& label, float seconds);

// Words that have changed hop, and bounce back into their place.
void Bounce(SceneObject& object);

}  // namespace omnira
