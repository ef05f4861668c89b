#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// What is made for one show and gone afterwards.

// Also if it is hidden meanwhile, or its tweens are killed.
void DestroyAfter(SceneObject& object, double seconds);

// The looks of a widget, where it is seen now, below another parent. Presses go through a copied group.
SceneObject& CopyInPlace(const SceneObject& original, SceneObject& parent);

// In seconds.
struct SendOffTimes {
  float Punch, FadeDelay, Fade, Rise;
};

// A copy of the group that was claimed sparkles, rises and fades.
void SendOffClaimed(const SceneObject& claimed, SceneObject& parent, SendOffTimes times);

}  // namespace omnira
