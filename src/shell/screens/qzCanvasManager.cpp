/*
 * Keeps the order of the open screens, with the live one at the back of CanvasStack. Adding or
 * removing one moves its object between the dormant, stacked and live parents, adjusts the
 * darkener and announces the new live screen. The stack is already changed when LiveScreenChanged
 * goes out, so listeners can read it.
 */
#include "shell/screens/qzCanvasManager.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/bus/EventPublisher.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/widgets/qzReactiveButton.h"

namespace omnira {

void qzCanvasManager::OnCreated() {
  // One switch for all that wait below this parent. Their own groups stay as they are, so a screen
  // needs no repair when it becomes live again.
  StackedCanvas->Get<CanvasGroup>().Interactable = false;
}

void qzCanvasManager::ManageCanvas(const Component& screen, bool fadeExisting) {
  qzCanvas* added = &screen.Object().Get<qzCanvas>();
  Log::Info("Pushing>>>" + added->Object().Name);
  if (IsLive() && CanvasStack.back() == added) return;
  // Keeps a screen from being listed twice: with A, B, C on the stack, adding A again gives B, C,
  // A, and C is the one that gets covered.
  std::erase(CanvasStack, added);

  if (IsLive()) {
    SceneObject& covered = CanvasStack.back()->Object();
    covered.SetParent(StackedCanvas.Get());
    if (fadeExisting) covered.Get<qzCanvasEffects>().GoToStack();
  } else if (added->UseDarkenBlocker) {
    Darken(added->DarkenerAlpha, 0.2f);
  }
  CanvasStack.push_back(added);
  added->TakePresses();
  added->Object().SetParent(LiveCanvas.Get());
  LiveScreenChanged(added);
}

void qzCanvasManager::UnmanageCanvas(const Component& screen) {
  qzCanvas* removed = &screen.Object().Get<qzCanvas>();
  Log::Info("Popping<<<" + removed->Object().Name);
  const auto place = std::ranges::find(CanvasStack, removed);
  if (place == CanvasStack.end()) return Log::Error("Popping a canvas that isn't in the stack");
  // Has to be asked before the erase, which makes the iterator invalid.
  const bool wasLive = place + 1 == CanvasStack.end();
  CanvasStack.erase(place);
  // It may stay visible for a while as it fades, but must not catch presses meant for what is
  // below.
  removed->LetPressesThrough();
  removed->Object().SetParent(DormantCanvas.Get());
  for (auto* button : removed->Object().AllBelow<qzReactiveButton>()) button->ForceFinishTween();
  // Removed from further down, it leaves the live screen as it was, so there is nothing to
  // announce or uncover.
  if (!wasLive) return Log::Error("Popping a canvas that isnt top of stack Danger");

  if (!IsLive()) {
    LiveScreenChanged(nullptr);
    Lighten();
    // Comes last, after listeners have heard that no screen is live.
    return EventPublisher::Get()->FireCanvasStackCleared();
  }
  qzCanvas& uncovered = *CanvasStack.back();
  uncovered.Object().SetParent(LiveCanvas.Get());
  LiveScreenChanged(&uncovered);
  if (removed->UseDarkenBlocker) Darken(removed->DarkenerAlpha, 0.1f);
  uncovered.Object().Get<qzCanvasEffects>().Unstack();
}

void qzCanvasManager::Darken(float alpha, float seconds) {
  // Also stops a running Lighten, whose end would switch the darkener off again.
  tween::Kill(DarkenerAndBlocker.Get());
  DarkenerAndBlocker->Object().SetActive(true);
  DarkenerAndBlocker->CatchesRays = true;
  tween::FadeTo(DarkenerAndBlocker.Get(), alpha, seconds).RealTime();
}

void qzCanvasManager::Lighten() {
  tween::Kill(DarkenerAndBlocker.Get());
  // Presses pass at once, while the darkness still takes 0.1 s to fade.
  DarkenerAndBlocker->CatchesRays = false;
  const auto hide = [this] { DarkenerAndBlocker->Object().SetActive(false); };
  tween::FadeTo(DarkenerAndBlocker.Get(), 0, 0.1f).RealTime().OnEnd({this, hide});
}

}  // namespace omnira
