/*
 * Small coroutines that wait first and then act. Callbacks are taken by value, so that the
 * routine's frame still holds them after the wait.
 */
#include "foundation/DelayedCalls.h"

namespace omnira::Helpers {

Routine CallThisMethodInSeconds(std::function<void()> callback, double seconds) {
  co_await Seconds{seconds};
  callback();
}

Routine CallThisMethodInFrames(std::function<void()> callback, int frameDelay) {
  // Without a wait, for 0 or less, the callback runs in the same go.
  if (frameDelay > 0) co_await Frames{frameDelay};
  callback();
}

Routine CallThisMethodInRealSeconds(std::function<void()> callback, double seconds) {
  co_await RealSeconds{seconds};
  callback();
}

Routine DisableObjectIn(Ref<SceneObject> object, double seconds) {
  co_await Seconds{seconds};
  if (object) object->SetActive(false);
}

Routine WaitForRealSeconds(double seconds) {
  co_await RealSeconds{seconds};
}

}  // namespace omnira::Helpers
