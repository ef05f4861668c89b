#pragma once

#include <functional>

#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

// Delayed calls are routines of whoever starts them: they can be stopped, and they end when its object is
// deactivated or its cell of a list is filled anew. `Component::AfterEvenIfHidden` outlasts all that.
//
//   Start(Helpers::CallThisMethodInSeconds([this] { Deal(); }, 0.4));
namespace omnira::Helpers {

Routine CallThisMethodInSeconds(std::function<void()> callback, double seconds);
// With 0 frames at once.
Routine CallThisMethodInFrames(std::function<void()> callback, int frameDelay);
Routine CallThisMethodInRealSeconds(std::function<void()> callback, double seconds);  // never in play
Routine DisableObjectIn(Ref<SceneObject> object, double seconds);                     // never in play
// For other routines to wait for. It lasts a frame at least.
Routine WaitForRealSeconds(double seconds);  // never in play

}  // namespace omnira::Helpers
