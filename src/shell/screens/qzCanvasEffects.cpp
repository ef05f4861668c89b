/*
 * Animates a screen's scale and alpha as it comes, waits behind another, returns or goes. Each
 * change first stops the one before it and then, except for a fresh appearance, carries on from
 * the size and alpha that were reached. All tweens run in real time. Going also takes the screen
 * off the manager's stack, while its object stays active until the shrinking ends.
 */
#include "shell/screens/qzCanvasEffects.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

constexpr float ChangeSeconds = 0.2f;

}  // namespace

void qzCanvasEffects::DoFancyAppearAtLocation(Vec3 place) {
  StopChange();
  // A screen called back while it was going had its presses switched off when it left the stack.
  Object().Get<qzCanvas>().TakePresses();
  auto* group = &Object().Get<CanvasGroup>();
  group->SetAlpha(0);
  tween::FadeTo(group, 1, 0.1f).RealTime();
  Object().SetLocalPosition(place);
  Object().SetLocalScale(0);
  tween::ScaleTo(&Object(), 1, ChangeSeconds).With(Ease::OutBack).RealTime();
}

void qzCanvasEffects::DoFancyDisappearInactivateAndUnmanage(Callback<> AboutToInactivateCallback) {
  StopChange();
  // The delay lets the fade end together with the shrinking, 0.2 s after the start.
  tween::FadeTo(&Object().Get<CanvasGroup>(), 0, 0.1f).Delay(0.1f).RealTime();
  tween::ScaleTo(&Object(), 0.01f, ChangeSeconds)
      .With(Ease::InBack)
      .RealTime()
      .OnEnd({this, [this, AboutToInactivateCallback] {
                // The callback runs while the object is still active.
                AboutToInactivateCallback();
                Object().SetActive(false);
              }});
  // Last, since whoever hears of it may show the screen again.
  qzCanvasManager::Get()->UnmanageCanvas(*this);
}

void qzCanvasEffects::GoToStack() {
  StopChange();
  tween::FadeTo(&Object().Get<CanvasGroup>(), 0.5f, ChangeSeconds).RealTime();
  tween::ScaleTo(&Object(), 0.6f, ChangeSeconds).RealTime();
}

void qzCanvasEffects::Unstack() {
  StopChange();
  tween::FadeTo(&Object().Get<CanvasGroup>(), 1, 0.1f).RealTime();
  // Back to the middle, even if it first appeared somewhere else.
  Object().SetLocalPosition({});
  tween::ScaleTo(&Object(), 1, ChangeSeconds).With(Ease::OutBack).RealTime();
}

void qzCanvasEffects::StopChange() {
  // Scale changes hang on the object and fades on its group, so both have to be stopped.
  tween::Kill(&Object());
  tween::Kill(&Object().Get<CanvasGroup>());
}

}  // namespace omnira
