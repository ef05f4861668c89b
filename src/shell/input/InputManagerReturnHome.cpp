/*
 * Carries out the return to the home view: it closes what the last cast left open, saves, brings
 * the cast button back and lets messages, wrecks, pets and lessons catch up. TransitionTo is the
 * way in, and ReturnHome calls the helpers in a fixed order. Much depends on LifetimeCasts, which
 * decides about saving, the reset offer, the cast button and the second lesson. Delayed steps read
 * the state again when they run.
 */
#include <algorithm>

#include "cast/launch/CastButton.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "foundation/Helpers.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/MissionGenerator.h"
#include "pets/island/IslandManager.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/InputManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// With 9 casts a return home doesn't flush the player, with 10 it does.
constexpr int CastsWithLessons = 10;

// Now and then Rerav offers the first Omnira reset to who has come far enough.
void MaybeDoOmniraPester() {
  const ThePlayer& player = *ThePlayer::Get();
  // Only every third cast gets further, and only before the first Omnira.
  if (player.GetOmniras() != 0 || player.data.LifetimeCasts % 3 != 0) return;
  const auto isOffer = [](const auto& letter) { return letter->identity == MessageIdentity::ReravPrestige; };
  // An offer still among the active messages keeps a second one from being added.
  if (std::ranges::any_of(player.data.ActiveMessages, isOffer)) return;

  constexpr int PatientCasts = 51;
  const Database& database = *Database::Get();
  // A tenth of the way between the two levels: requirements of 1000 and 2000 would give 1100.
  const double threshold = Helpers::DoubleLerp(database.GetAdvancementLevelByIndex(6).EarningRequired,
                                               database.GetAdvancementLevelByIndex(7).EarningRequired, 0.1f);
  const double points = player.GetDoubleStat("IslandPointsGainedThisPrestige");
  // Either many casts or enough points will do. As 51 itself is still refused and casts count in
  // threes here, patience alone brings the offer at 54.
  if (player.data.LifetimeCasts <= PatientCasts && points <= threshold) return;
  MessageController::Get()->AddMessage(MissionGenerator::Get()->GenerateReravPrestige());
}

void MaybeRecalcGeneratorBits() {
  // Goes by the live actors, so a pet without one on the island isn't recalculated here.
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors) {
    const PetTemplate& pet = Database::Get()->GetPetByName(name);
    const auto status = ThePlayer::Get()->SafeGetPetStatus(name);
    status->RecalculatePrimaryGeneratorRate(pet);
    status->RecalculateSecondaryGeneratorRate(pet);
  }
}

// The first pet wants to be tapped: until then nothing else can be.
void MaybePointAtEgghog() {
  CreatureIslandActor* egghog = IslandManager::Get()->GetActorFor("Egghog");
  if (!egghog || ThePlayer::Get()->SafeGetPetStatus("Egghog")->PrimaryGeneratorCount > 0) return;
  TutorialAreaHighligher::Get()->HighlightTap();
  TutorialAreaHighligher::Get()->TrackTargetAndDisableUIClicks(egghog->Object());
}

}  // namespace

// ReturnHome runs before the state changes, so whatever it calls directly still sees the old
// state.
void InputManager::TransitionTo(GameState newState, bool forceNoSave) {
  if (newState == GameState::ViewingHome) ReturnHome(forceNoSave);
  CurrentState = newState;
}

void InputManager::ReturnHome(bool forceNoSave) {
  PlayerData& data = ThePlayer::Get()->data;
  data.nPendingCatch.reset();
  // A batch still open is finished before the cast button shows again.
  if (CombinedLootDisplay::Get()->InBatch) CombinedLootDisplay::Get()->DoBatchFinish(false);
  CastButton::Get()->ShowCast();
  if (!forceNoSave) {
    // The casts are counted when the delay is over, not when it is set.
    AfterEvenIfHidden(1, [] {
      if (ThePlayer::Get()->data.LifetimeCasts >= CastsWithLessons) ThePlayer::Get()->Flush();
    });
  }
  CastButton::Get()->CheckYourself();
  MessageController::Get()->CheckPerformances();
  MessageController::Get()->CheckScheduledMessages();
  WreckColumnProvider::Get()->NotifyReturnHome();
  MaybeDoOmniraPester();
  MaybeRecalcGeneratorBits();
  // The flag is cleared as it is read, so the pointer is tried once, even if the pet turns out not
  // to need it.
  if (std::exchange(PetTutorialReacharound, false)) MaybePointAtEgghog();
  if (data.LifetimeCasts >= 1) ShowCastButtonAgain();
  if (data.LifetimeCasts == 2 && !ThePlayer::Get()->HasViewedTutorial("LTTwo")) {
    constexpr double UntilGainsHaveArrived = 1.5;
    AfterEvenIfHidden(UntilGainsHaveArrived, [this] {
      // The player may have begun another cast during the delay, and the lesson would then come in
      // its way.
      if (CurrentState == GameState::ViewingHome) ShowFirstShotMessage();
    });
  }
}

void InputManager::ShowCastButtonAgain() {
  TheCastButton->Object().SetActive(true);
  CastButtonIcon->SetPicture("CastButton");
  ThirdTutorialScheduler::Get()->CheckReturnHomers();
  CastButton::Get()->ShowCast();
  CanvasGroup* group = CastButton::Get()->AllGroup.Get();
  // Starts from unseen, so the button fades in even if it was fully visible before.
  group->SetAlpha(0);
  tween::FadeTo(group, 1, 0.2f);
}

// Shows two messages in turn. The cast button begins to pulse, without end, only when the second
// one goes.
void InputManager::ShowFirstShotMessage() {
  const Callback<> pulseCastButton{
      this,
      [this] { tween::ScaleTo(&TheCastButton->Object(), 1.2f, 0.3f).Loop(ForEver, LoopKind::BackAndForth); }};
  const TutorialBase message{
      "LTTwo",
      {{.MessageText = "Great shot!"},
       {.MessageText = "Try a launch by yourself", .OnDisappearAction = pulseCastButton}}};
  TutorialUI::Get()->ShowFreshMessage(message, true);
}

}  // namespace omnira
