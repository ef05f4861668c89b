#pragma once

#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "foundation/Prelude.h"

namespace omnira {

// A text rises, stays a moment, and falls.
//
//   Bouncedown{.distanceUp = 40, .distanceDown = 40, .timeAtApex = 2}.DoIt(text->Object());
struct Bouncedown {
  float distanceUp = 1;
  float timeToApex = 0.5f;
  float distanceDown = 4;
  float timeToBottom = 1;
  float timeAtApex = 0;
  Ease upEaseType = Ease::OutSine, downEaseType = Ease::OutSine;
  Callback<> callback;  // when it is down

  void DoIt(SceneObject& object) const;
};

}  // namespace omnira
