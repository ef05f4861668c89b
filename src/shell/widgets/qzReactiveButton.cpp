/*
 * Sorts a click into one of three ends, in this order: swallowed, refused with a shake, or passed
 * on to `Button`. Going inactive finishes the tweens on the button.
 */
#include "shell/widgets/qzReactiveButton.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "shell/input/DoubleTapShield.h"

namespace omnira {

void qzReactiveButton::SwallowNextClick(float withinSeconds) {
  swallowsUntil_ = Time::SinceSceneLoad() + withinSeconds;
}

void qzReactiveButton::OnDeactivated() {
  Button::OnDeactivated();
  ForceFinishTween();
  tween::Complete(&Object());  // or it would come back as swollen as it went
}

void qzReactiveButton::OnPointerClick(PointerEvent& event) {
  // The mark is cleared whether or not it still holds, so it swallows one click at most, and a
  // click after the time has run out counts as usual.
  if (std::exchange(swallowsUntil_, 0) > Time::SinceSceneLoad()) return;
  constexpr float Distance = 40;
  if (!Interactable()) return WhenRefused.Play(Object(), Distance);
  DoubleTapShield::NotifyClick(Object());
  Button::OnPointerClick(event);
}

}  // namespace omnira
