/*
 * Carries a picture and its button to the screen that is live, and records the find when the
 * button is tapped. Each change of the live screen first parks both parts under the canvas
 * manager. They come out again only if the season's hiding place, the screen and the search in the
 * Common slot agree on today. The find is stored under the day of that quest, where the quest's
 * own check looks for it.
 */
#include "events/season/HiddenButton.h"

#include "engine/scene/Log.h"
#include "events/season/QuestSlots.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/Collections.h"
#include "missions/records/MessageBase.h"
#include "session/clock/TimedEventController.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The day under which a find is stored, taken from the quest in the Common slot and not from the
// calendar. A quest without any message line is logged, and gives 0 like an empty slot or another
// kind of quest.
int DayOfSearch() {
  const auto quest = QuestSlots::QuestIn(RarityClass::Common);
  if (!quest) return 0;
  if (!quest->BaseMessage || quest->BaseMessage->definers.empty()) {
    Log::Error("Error figuring out what EventDay for this find");
    return 0;
  }
  return QuestSlots::IsSearch(*quest) ? quest->MyDay : 0;
}

}  // namespace

void HiddenButton::OnCreated() {
  qzCanvasManager::Get()->LiveScreenChanged.Add({this, &HiddenButton::FollowTo});
}

void HiddenButton::FollowTo(const qzCanvas* liveScreen) {
  liveScreen ? HiddenItemCheck(*liveScreen) : ParkHiddenObject();
}

void HiddenButton::HiddenItemCheck(const qzCanvas& incomingCanvas) {
  // Parking comes first, so that whichever check returns early, nothing is left over from the
  // screen before.
  ParkHiddenObject();
  if (ThePlayer::Get()->data.ActiveEvent.empty()) return;
  const auto* season = TimedEventController::Get()->GetCurrentEvent();
  const auto today = season ? season->GetCurrentHiddenLocation() : std::nullopt;
  if (!today || today->Screen != incomingCanvas.HiddenItemIndex) return;
  // If the slot still holds the search of day 4 on day 5, the days differ and nothing is put out.
  const auto quest = QuestSlots::QuestIn(RarityClass::Common);
  // After midnight the search of the day before still fills its slot.
  if (!quest || !QuestSlots::IsSearch(*quest) || quest->MyDay != season->GetDaysIntoEvent() ||
      ThePlayer::Get()->HasFoundHiddenObject(quest->MyDay))
    return;

  // The button lies above the whole screen, the picture below it.
  const Rectangle* spot = incomingCanvas.GetPositionForHidden(today->Spot);
  qzCanvasManager& screens = *qzCanvasManager::Get();
  // ButtonClick leaves the button locked, so the next hiding place has to unlock it.
  screens.HiddenImageButton->SetInteractable(true);
  for (SceneObject* part : {&screens.HiddenImage->Object(), &screens.HiddenImageButton->Object()}) {
    part->SetParent(&incomingCanvas.Object());
    part->SetActive(true);
    auto* place = &part->Get<Rectangle>();
    // A canvas that has no such spot gets both parts at the anchor (0.5, 0) without an offset.
    place->SetAnchors(spot ? spot->AnchorMin() : Vec2{0.5f, 0});
    place->SetAnchoredPosition(spot ? spot->AnchoredPosition() : Vec2());
  }
  screens.HiddenImage->Object().SetSiblingIndex(0);
  screens.HiddenImage->Object().SetLocalRotation(spot ? spot->Object().LocalRotation() : 0);
}

void HiddenButton::ParkHiddenObject() {
  qzCanvasManager& screens = *qzCanvasManager::Get();
  for (SceneObject* part : {&screens.HiddenImage->Object(), &screens.HiddenImageButton->Object()}) {
    part->SetParent(&screens.Object());
    part->SetActive(false);
  }
}

void HiddenButton::ButtonClick() {
  constexpr const char* Greetings[] = {"Sneaky!", "Nice Find!", "Ello", "Found me!"};
  Jukebox::Get()->Play("Vibrant_Game__Cute_Pick_Up_1");
  Flasher::Get()->RequestFlash({0.3f, 1, 0.3f, 0.5f}, 0.2f);
  GenericCentralNotification::SelfInstantiateAndGoWithText(GetRandom(Greetings, Random::Looks()));
  TheButton->SetInteractable(false);
  Object().SetActive(false);
  qzCanvasManager::Get()->HiddenImage->Object().SetActive(false);

  // Stored before the cards are synced, because their check asks the player whether this day's
  // object was found.
  ThePlayer::Get()->data.HiddenObjectsFound.Set(DayOfSearch(), true);
  // A pass that is closed needs no refresh: it syncs its cards whenever it opens.
  if (!EventBattlepassGui::IsShown()) return;
  for (const auto& card : EventBattlepassGui::Get()->EventQuestDisplays) card->Resync();
}

}  // namespace omnira
