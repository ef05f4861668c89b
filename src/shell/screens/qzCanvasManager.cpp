#include "shell/screens/qzCanvasManager.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "missions/records/EventQuestDefinition.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceMissionObservationTarget.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/TimedEventController.h"
#include "shell/screens/qzCanvasEffects.h"
#include "shell/widgets/qzReactiveButton.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The quest that the player has now, if it is to find the day's hidden object.
const EventQuestDefinition* FindSearchQuest(const PlayerData& data) {
  if (data.ActiveEvent.empty() || !data.CommonQuestPointer) return nullptr;
  const auto* quests = data.EventQuestLookup.Find(data.CommonQuestPointer->Day);
  const auto index = std::size_t(data.CommonQuestPointer->Index);
  if (!quests || index >= quests->size()) return nullptr;
  const EventQuestDefinition* quest = (*quests)[index].get();
  if (!quest || !quest->BaseMessage || quest->BaseMessage->definers.empty()) return nullptr;
  const auto goal = quest->BaseMessage->definers.front().ObservationCategory;
  return goal == PerformanceMissionObservationTarget::HiddenItemsFound ? quest : nullptr;
}

}  // namespace

void qzCanvasManager::OnCreated() {
  StackedCanvas->Get<CanvasGroup>().Interactable = false;
}

void qzCanvasManager::ManageCanvas(const Component& screen, bool fadeExisting) {
  qzCanvas* added = &screen.Object().Get<qzCanvas>();
  Log::Info("Pushing>>>" + added->Object().Name);
  if (IsLive() && CanvasStack.back() == added) return;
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
  HiddenItemCheck(*added);
}

void qzCanvasManager::UnmanageCanvas(const Component& screen) {
  qzCanvas* removed = &screen.Object().Get<qzCanvas>();
  ParkHiddenObject();
  Log::Info("Popping<<<" + removed->Object().Name);
  const auto place = std::ranges::find(CanvasStack, removed);
  if (place == CanvasStack.end()) return Log::Error("Popping a canvas that isn't in the stack");
  const bool wasLive = place + 1 == CanvasStack.end();
  CanvasStack.erase(place);
  removed->LetPressesThrough();
  removed->Object().SetParent(DormantCanvas.Get());
  for (auto* button : removed->Object().AllBelow<qzReactiveButton>()) button->ForceFinishTween();
  if (!wasLive) return Log::Error("Popping a canvas that isnt top of stack Danger");

  if (!IsLive()) {
    Lighten();
    return EventPublisher::Get()->FireCanvasStackCleared();
  }
  qzCanvas& uncovered = *CanvasStack.back();
  uncovered.Object().SetParent(LiveCanvas.Get());
  HiddenItemCheck(uncovered);
  if (removed->UseDarkenBlocker) Darken(removed->DarkenerAlpha, 0.1f);
  uncovered.Object().Get<qzCanvasEffects>().Unstack();
}

void qzCanvasManager::Darken(float alpha, float seconds) {
  tween::Kill(DarkenerAndBlocker.Get());
  DarkenerAndBlocker->Object().SetActive(true);
  DarkenerAndBlocker->CatchesRays = true;
  tween::FadeTo(DarkenerAndBlocker.Get(), alpha, seconds).RealTime();
}

void qzCanvasManager::Lighten() {
  tween::Kill(DarkenerAndBlocker.Get());
  DarkenerAndBlocker->CatchesRays = false;
  const auto hide = [this] { DarkenerAndBlocker->Object().SetActive(false); };
  tween::FadeTo(DarkenerAndBlocker.Get(), 0, 0.1f).RealTime().OnEnd({this, hide});
}

void qzCanvasManager::HiddenItemCheck(const qzCanvas& incomingCanvas) {
  ParkHiddenObject();
  const EventQuestDefinition* quest = FindSearchQuest(ThePlayer::Get()->data);
  if (!quest || ThePlayer::Get()->HasFoundHiddenObject(quest->MyDay)) return;
  const auto* season = TimedEventController::Get()->GetCurrentEvent();
  const auto today = season ? season->GetCurrentHiddenLocation() : std::nullopt;
  // After midnight the search of the day before still fills its slot.
  if (!today || quest->MyDay != season->GetDaysIntoEvent()) return;
  if (today->Screen != incomingCanvas.HiddenItemIndex) return;
  const Rectangle* spot = incomingCanvas.GetPositionForHidden(today->Spot);

  // The button lies above the whole screen, the picture below it.
  HiddenImageButton->SetInteractable(true);
  for (SceneObject* part : {&HiddenImage->Object(), &HiddenImageButton->Object()}) {
    part->SetParent(&incomingCanvas.Object());
    part->SetActive(true);
    auto* place = &part->Get<Rectangle>();
    place->SetAnchors(spot ? spot->AnchorMin() : Vec2{0.5f, 0});
    place->SetAnchoredPosition(spot ? spot->AnchoredPosition() : Vec2());
  }
  HiddenImage->Object().SetSiblingIndex(0);
  HiddenImage->Object().SetLocalRotation(spot ? spot->Object().LocalRotation() : 0);
}

void qzCanvasManager::ParkHiddenObject() {
  for (SceneObject* part : {&HiddenImage->Object(), &HiddenImageButton->Object()}) {
    part->SetParent(&Object());
    part->SetActive(false);
  }
}

}  // namespace omnira
