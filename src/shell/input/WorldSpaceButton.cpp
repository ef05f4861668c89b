/*
 * Passes a tap on its object to ButtonTap while it is clickable, and otherwise plays the refusal.
 */
#include "shell/input/WorldSpaceButton.h"

#include "engine/scene/SceneObject.h"
#include "shell/input/FingerTappable.h"

namespace omnira {

void WorldSpaceButton::OnCreated() {
  // The subscription stays while the button is disabled, which is how a refused tap can still be
  // answered.
  Object().Get<FingerTappable>().OnTap.Add({this, &WorldSpaceButton::TakeTap});
}

void WorldSpaceButton::SetClickable(bool newValue) {
  clickable_ = newValue;
  // The text is optional, and its color changes only here, not when the button is created.
  if (TextToGrey) TextToGrey->SetColor(clickable_ ? Color{} : Color{0.5f, 0.5f, 0.5f});
}

void WorldSpaceButton::TakeTap(SceneObject& tapped) {
  if (clickable_) return ButtonTap();
  constexpr float Distance = 0.4f;
  WhenRefused.Play(tapped, Distance);
}

}  // namespace omnira
