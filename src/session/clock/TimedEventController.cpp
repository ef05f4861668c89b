/*
 * Moves the game on during play: each frame hands its length to DoTickUpdate, then advances the
 * counters for real playing time, and now and then saves or recalculates the passive rate.
 * DoTickUpdate also serves the replay of an absence, which passes longer steps and may leave out
 * pets and income. UpdateRealtimeCounters has no part in that replay, so its cooldowns stand still
 * while the player is away. OnLateStep reopens the guard that lets DoCatchup run once a frame.
 */
#include "session/clock/TimedEventController.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "pets/island/IslandLife.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {

namespace {

constexpr float AutosaveIntervalSeconds = 60;
constexpr float IrregularIntervalSeconds = 10;
// Popups that went too far aside start again in the middle.
float SettleStagger(float boost, float mostBoost, float seconds) {
  // With a limit of 300, a boost of 310 starts again at 0, while 60 falls to 59.4 after a tenth of
  // a second.
  return std::max(0.f, (boost > mostBoost ? 0 : boost) - 6 * seconds);
}

}  // namespace

void TimedEventController::OnFirstRun() {
  PassiveIncome::Get()->HardRecalculatePassiveRate();
}

void TimedEventController::OnStep() {
  const float seconds = Time::Delta();
  DoTickUpdate(seconds, true);
  UpdateRealtimeCounters();

  if ((autosaveCounter_ += seconds) > AutosaveIntervalSeconds) {
    autosaveCounter_ = 0;
    ThePlayer::Get()->Flush();
  }
  if ((irregularCounter_ += seconds) > IrregularIntervalSeconds) DoIrregulars();

  StattacoXBoost = SettleStagger(StattacoXBoost, 300, seconds);
  StattacoYBoost = SettleStagger(StattacoYBoost, 200, seconds);
}

void TimedEventController::OnLateStep() {
  doneCatchupThisFrame_ = false;
}

void TimedEventController::DoTickUpdate(float timeStep, bool includingPetStatusesAndIncome) {
  gameTime_ += timeStep;
  IslandLife& island = *IslandLife::Get();
  // Pets and income come before UpdateBuffs, so a bonus that runs out in this step has not yet
  // been removed by it.
  if (includingPetStatusesAndIncome) {
    island.UpdatePetStatuses(timeStep);
    island.TickIntervalBasedIncome(timeStep);
  }
  UpdateJobs(timeStep);
  UpdateBuffs(timeStep);
  island.UpdateWanderingPets(timeStep);
  island.TickFavouritePetChangeCooldown(timeStep);
  CheckGoldenHook();
  UpdatePowerCharges(timeStep);
  UpdatePendingBoxes(timeStep);
  UpdateBuildingTimers(timeStep);
  UpdateOthers(timeStep);
  if (ThePlayer::Get()->data.ActiveEvent == EventControllerForJinglesTwentyOne::Key) UpdateJingle(timeStep);
}

void TimedEventController::UpdateRealtimeCounters() {
  const float seconds = Time::Delta();
  PlayerData& data = ThePlayer::Get()->data;
  data.UnconditionalGiftCooldown -= seconds;
  data.AdOfferCooldown -= seconds;
  data.ReravPrestigeCooldown -= seconds;
  data.PlaytimeSinceLastPoking += seconds;
  ThePlayer::Get()->AddActiveTime(seconds);
}

void TimedEventController::DoIrregulars() {
  // Reset here and not in OnStep, so that a direct call also restarts the ten seconds.
  irregularCounter_ = 0;
  PassiveIncome::Get()->HardRecalculatePassiveRate();
}

}  // namespace omnira
