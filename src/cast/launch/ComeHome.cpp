/*
 * Brings the game back to the home view when a cast is over. It settles what the cast left open,
 * plans a save, lets the messages, the column, the pets and the lessons catch up, and offers the
 * next cast.
 */
#include "cast/launch/ComeHome.h"

#include "cast/launch/CastButton.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

constexpr int CastsWithLessons = 10;

// Works out the rates anew for the pets that are live on the island, from the template and the
// status of each.
void MaybeRecalcGeneratorBits() {
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors) {
    const PetTemplate& pet = Database::Get()->GetPetByName(name);
    const auto status = ThePlayer::Get()->SafeGetPetStatus(name);
    status->RecalculateGeneratorRates(pet);
  }
}

void OfferNextCast() {
  InputManager::Get()->TheCastButton->Object().SetActive(true);
  CastButton::Get()->HookImage->SetPicture("CastButton");
  HomecomingLessons::Get()->CheckReturnHomers();
  CastButton::Get()->ShowCastAnew();
}

}  // namespace

void ComeHome(bool forceNoSave) {
  PlayerActivity::TransitionTo(GameState::ViewingHome);
  PlayerData& data = ThePlayer::Get()->data;
  // Done ahead of the delayed Flush, so that the save does not carry the catch of a finished cast.
  data.nPendingCatch.reset();
  if (CombinedLootDisplay::Get()->InBatch) CombinedLootDisplay::Get()->DoBatchFinish(false);
  CastButton::Get()->ShowCast();
  if (!forceNoSave) {
    CastButton::Get()->AfterEvenIfHidden(1, [] {
      // The count is read when the second is over, not when the save is planned: at 9 casts
      // nothing is flushed, at 10 it is.
      if (ThePlayer::Get()->data.LifetimeCasts >= CastsWithLessons) ThePlayer::Get()->Flush();
    });
  }
  CastButton::Get()->CheckYourself();
  MessageController::Get()->CheckPerformances();
  MessageController::Get()->CheckScheduledMessages();
  WreckColumnProvider::Get()->NotifyReturnHome();
  MessageController::Get()->MaybeDoOmniraPester();
  MaybeRecalcGeneratorBits();
  ThirdTutorialScheduler::Get()->MaybePointAtEgghog();
  // The count can be back at 0 here, since ComeHomeWithNothing may take the cast off again before
  // it calls this.
  if (data.LifetimeCasts >= 1) OfferNextCast();
  ThirdTutorialScheduler::Get()->MaybePraiseFirstShot();
}

}  // namespace omnira
