/*
 * Sends each click one of three ways: it is swallowed, refused with a shake and perhaps a notice,
 * or handed on to `Button`.
 */
#include "shell/qzReactiveButton.h"

#include <utility>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "shell/SmallTopNotification.h"

namespace omnira {

void qzReactiveButton::SwallowNextClick(float withinSeconds) {
  swallowsUntil_ = Time::SinceSceneLoad() + withinSeconds;
}

void qzReactiveButton::OnDeactivated() {
  Button::OnDeactivated();
  ForceFinishTween();
  tween::Kill(&Object());
}

void qzReactiveButton::OnPointerClick(PointerEvent& event) {
  // Taking the time out also clears it, so one call swallows one click at most, and a click after
  // the deadline counts as usual.
  if (std::exchange(swallowsUntil_, 0) > Time::SinceSceneLoad()) return;
  if (!Interactable()) return Refuse();
  Button::OnPointerClick(event);
}

void qzReactiveButton::Refuse() {
  // A shake still under way is finished first, or the new one would start from a displaced button.
  ForceFinishTween();
  if (ReactionMode == qzReactiveButtonMode::DoNothing) return;
  reactionTween_ = tween::PunchPosition(&Object(), {40, 0}, 0.5f);
  if (PopupSeverity == 1 && !PopupString.empty()) {
    SmallTopNotification::SelfInstantiateAndGoWithText(PopupString, 1);
  }
}

}  // namespace omnira
