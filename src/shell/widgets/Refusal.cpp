/*
 * Ends the last shake before a new one begins, so that quick presses can't add up and leave the
 * button out of place.
 */
#include "shell/widgets/Refusal.h"

#include "shell/dialogs/SmallTopNotification.h"

namespace omnira {

void Refusal::Play(SceneObject& button, float distance) {
  Finish();
  if (ReactionMode == qzReactiveButtonMode::DoNothing) return;
  shake_ = tween::PunchPosition(&button, {distance, 0}, 0.5f);
  if (!PopupString.empty()) SmallTopNotification::SelfInstantiateAndGoWithText(PopupString);
}

}  // namespace omnira
