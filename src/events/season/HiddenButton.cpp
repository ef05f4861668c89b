#include "events/season/HiddenButton.h"

#include "engine/scene/Log.h"
#include "events/season/QuestSlots.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "foundation/Collections.h"
#include "missions/records/MessageBase.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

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

void HiddenButton::ButtonClick() {
  constexpr const char* Greetings[] = {"Sneaky!", "Nice Find!", "Ello", "Found me!"};
  Jukebox::Get()->Play("Vibrant_Game__Cute_Pick_Up_1");
  Flasher::Get()->RequestFlash({0.3f, 1, 0.3f, 0.5f}, 0.2f);
  GenericCentralNotification::SelfInstantiateAndGoWithText(GetRandom(Greetings, Random::Looks()));
  TheButton->SetInteractable(false);
  Object().SetActive(false);
  qzCanvasManager::Get()->HiddenImage->Object().SetActive(false);

  ThePlayer::Get()->data.HiddenObjectsFound.Set(DayOfSearch(), true);
  if (!EventBattlepassGui::IsShown()) return;
  for (const auto& card : EventBattlepassGui::Get()->EventQuestDisplays) card->Resync();
}

}  // namespace omnira
