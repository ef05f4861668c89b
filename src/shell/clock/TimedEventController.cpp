/*
 * Drives the game clock in play. OnStep moves the world on through DoTickUpdate, then counts what
 * only runs in play, flushes the save about once a minute and works out the passive rate about
 * every ten seconds. The rate fields hold the last result in between, so they can lag behind a
 * change by one interval. DoTickUpdate runs its steps in a fixed order, and its flag leaves out
 * pets and income.
 */
#include "shell/clock/TimedEventController.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

namespace {

constexpr float AutosaveIntervalSeconds = 60;
constexpr float IrregularIntervalSeconds = 10;
// What a pet earns at once, it earns about every so many seconds.
constexpr double SecondsBetweenIncomes = 10.5;

// Popups that went too far aside start again in the middle.
float SettleStagger(float boost, float mostBoost, float seconds) {
  // Falls by 6 a second and stops at 0: with a limit of 300, 299 becomes 296 after half a second
  // and 301 becomes 0.
  return std::max(0.f, (boost > mostBoost ? 0 : boost) - 6 * seconds);
}

}  // namespace

void TimedEventController::OnFirstRun() {
  // Otherwise the rate would stay 0 until the first irregular update.
  HardRecalculatePassiveRate();
}

void TimedEventController::OnStep() {
  const float seconds = Time::Delta();
  DoTickUpdate(seconds, true);
  UpdateRealtimeCounters();

  if ((autosaveCounter_ += seconds) > AutosaveIntervalSeconds) {
    // Starts from 0 again; the part beyond the minute is dropped.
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
  if (includingPetStatusesAndIncome) {
    UpdatePetStatuses(timeStep);
    TickIntervalBasedIncome(timeStep);
  }
  UpdateJobs(timeStep);
  UpdateBuffs(timeStep);
  UpdateWanderingPets(timeStep);
  TickFavouritePetChangeCooldown(timeStep);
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
  // These run on below zero, so readers must expect negative values.
  data.UnconditionalGiftCooldown -= seconds;
  data.AdOfferCooldown -= seconds;
  data.ReravPrestigeCooldown -= seconds;
  data.PlaytimeSinceLastPoking += seconds;
  ThePlayer::Get()->AddActiveTime(seconds);
}

void TimedEventController::DoIrregulars() {
  // Reset here, so a call from elsewhere also puts the next regular one off by a full interval.
  irregularCounter_ = 0;
  HardRecalculatePassiveRate();
}

void TimedEventController::HardRecalculatePassiveRate() {
  // While WelcomeWanderingPet holds the rate, the old values stay; it calls again when it is done.
  if (isRateHeld_) return;
  PetGenerationRate = 0;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    if (!pet) continue;
    // Done before the visit is looked at, since pets at home can earn from the cached rates too.
    status->RecalculateGeneratorRates(*pet);
    if (status->VisitTimeRemaining <= 0) continue;
    // Cached rates of 20 and 1 at speed 2 make 21 / 10.5 * 2 = 4 gold a second.
    PetGenerationRate += (status->CachedPrimaryTotalGenRate + status->CachedSecondaryTotalGenRate) /
                         SecondsBetweenIncomes *
                         BattlefieldFilter::Get()->AdvancedFilterPetGenerationSpeed(*pet);
  }
  OneSecondOfIncomeAtLastCalc = PetGenerationRate;
  OneMinuteOfIncomeAtLastCalc = PetGenerationRate * Helpers::OneMinute;
  OneHourOfIncomeAtLastCalc = PetGenerationRate * Helpers::OneHour;
  if (!PassiveRateText) return;
  // The first droppers earn less than a coin a second, which is not nothing.
  const std::string rate = Helpers::StringFormatBigNumber(PetGenerationRate, PetGenerationRate < 1);
  PassiveRateText->SetText("<style=GoldRate>" + rate + "</style><size=50%>/s</size>");
}

double TimedEventController::GetIncomeRateForSinglePet(std::string_view petName, FilterSquirrel* squirrel) {
  const std::shared_ptr<PetStatus> status = ThePlayer::Get()->SafeGetPetStatus(petName);
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  // Also renews the cached rates of the pet, which TickIntervalBasedIncome pays out.
  status->RecalculateGeneratorRates(pet, squirrel);
  const double secondary = status->CachedSecondaryTotalGenRate;
  const double total = status->CachedPrimaryTotalGenRate + secondary;

  if (squirrel) {
    const double speed = BattlefieldFilter::Get()->AdvancedFilterPetGenerationSpeed(pet);
    constexpr double anHour = Helpers::OneHour / SecondsBetweenIncomes;
    squirrel->AddStage("Excel Droppers", "+" + Helpers::StringFormatBigNumber(secondary), total,
                       FilterStageType::Flat);
    squirrel->AddStage("Dropper Speed (pd)", "x " + Helpers::StringFormatBigNumber(speed, true),
                       total * speed, FilterStageType::Multiplicative);
    squirrel->AddStage("Per Hour", "x " + Helpers::StringFormatBigNumber(anHour, true), total * anHour,
                       FilterStageType::Multiplicative);
  }
  return total / SecondsBetweenIncomes;
}

}  // namespace omnira
