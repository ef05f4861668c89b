/*
 * Holds the single steps of a clock tick, used alike in play and in a replayed absence. Most of
 * them take seconds off timers in the player's data and act when one runs out, by firing an event,
 * removing a buff, adding a charge or completing furniture. While PendingAwaySummary exists, some
 * behave differently: timed buffs are looked up less often, the passive rate is left for the end
 * of the replay, furniture is processed as silent, and caught boxes take time damage. StartJob and
 * CreateAttractorSchedule put new entries into that data instead of counting down.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <utility>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "pets/island/IslandLife.h"
#include "pets/island/IslandManager.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/treehouse/TreehouseManager.h"
#include "session/clock/TimedEventController.h"
#include "shell/bus/EventPublisher.h"
#include "shell/bus/StringEvents.h"
#include "shell/input/PlayerActivity.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/records/AttractorData.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {

namespace {

// A lower bound for the cooldown, however far bonuses shorten the interval.
constexpr float LeastPowerChargeSeconds = 3;

}  // namespace

void TimedEventController::UpdateJobs(float timeStep) {
  const auto& jobs = ThePlayer::Get()->GetJobsInProgress();
  for (std::size_t i = 0; i < jobs.size() && jobs[i]->TimeRemaining >= 0; ++i) {
    const bool wasRunning = jobs[i]->TimeRemaining > 0;
    jobs[i]->TimeRemaining -= timeStep;
    // Fires on the crossing alone: 3 seconds left and a step of 5 give -2 and one event, while a
    // job that already stood at 0 goes below it without another.
    if (wasRunning && jobs[i]->TimeRemaining <= 0)
      EventPublisher::Get()->FireStringEvent("BlueprintFinished");
  }
}

void TimedEventController::UpdateBuffs(float timeStep) {
  // Looked for once in an absence, as long as no bonus changes.
  const long changes = BattlefieldFilter::Get()->Changes();
  // The exchange stands first so that the count is stored in play too, where the list is rebuilt
  // at every step anyway.
  if (std::exchange(timedBuffsAsOf_, changes) != changes || !PendingAwaySummary) {
    timedBuffs_.clear();
    for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs)
      if (buff->ExpiryType == BuffExpiryType::Time) timedBuffs_.push_back(buff);
  }
  // These pointers keep a buff alive after RemoveBuff, for the name check and the notice that
  // follow. Collecting first also means that nothing is removed while the list is being walked.
  std::vector<std::shared_ptr<Buff>> expired;
  for (const std::shared_ptr<Buff>& buff : timedBuffs_)
    if ((buff->ExpiryValue -= timeStep) <= 0) expired.push_back(buff);

  // Gone before anybody is told: who works out a value anew must not find it any more.
  for (const std::shared_ptr<Buff>& buff : expired) {
    ThePlayer::Get()->RemoveBuff(buff->BuffIdentifier);
    if (buff->FriendlyName == IslandManager::PartyBuffName) IslandManager::Get()->StopTheParty();
    BattlefieldFilter::Get()->NotifyBuffTimeExpired(*buff);
  }
  if (expired.empty()) return;
  IslandLife::RecalculateLoveRates();
  // Items may be worth less now, and so what the pets make of them.
  if (!PendingAwaySummary) PassiveIncome::Get()->HardRecalculatePassiveRate();
}

void TimedEventController::CheckGoldenHook() {
  ThePlayer& player = *ThePlayer::Get();
  const DateTime now = DateTime::Now();
  // Goes by the wall clock and not by the step. In a replay, the first step that gets past this
  // moves the time to the next 9:30, so the following ones stop here, and several days away don't
  // bring a map for each.
  if (now <= player.data.NextGoldenHookTime || !player.HasFullyClaimedUpgrade("Shower")) return;
  Log::Info("passthrough");
  player.data.NextGoldenHookTime = now.NextAt(9, 30);
  player.Flush();
  // A player who still has a golden map gets no second one, though the time has moved on.
  if (std::ranges::none_of(player.data.MapStack, [](const auto& map) { return map->IsGoldenSpecial; }))
    ForceGoldenHook();
  Log::Info("synco de mayo");
  CastButton::Get()->CheckYourself();
  CastButton::Get()->SpecialShowerDisplay();
  WreckColumnProvider::Get()->SyncUp();
}

void TimedEventController::ForceGoldenHook() {
  const std::shared_ptr<TreasureMap> map = TreasureMapGenerator::GenerateGoldenMap();
  if (!map) return;
  auto& maps = ThePlayer::Get()->data.MapStack;
  // The front of the list is the top of the stack.
  maps.insert(maps.begin(), map);
  HomecomingLessons::Get()->JustGeneratedGoldenHook();
  OverchargeController::Get()->SyncUp(true);
}

void TimedEventController::UpdatePowerCharges(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  // The cooldown has to fall below 0: from 120, steps of 5 seconds reach 0 at the 24th and act at
  // the 25th. It then starts anew from the full interval, so one step gives at most one charge,
  // however long it is.
  if ((data.PowerChargeGenerationCooldown -= timeStep) >= 0) return;
  const double interval = BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::PowerChargeInterval,
                                                                        HardPowerChargesInterval);
  data.PowerChargeGenerationCooldown = std::max(LeastPowerChargeSeconds, float(interval));
  if (data.PowerCharges < OverchargeController::MostCharges) ++data.PowerCharges;
  ThePlayer::Get()->Flush();
  EventPublisher::Get()->FireSimpleStringEvent(StringEvents::GainedPowerCharge);
}

void TimedEventController::UpdatePendingBoxes(float timeStep) {
  if (!PendingAwaySummary || PlayerActivity::CurrentState() != GameState::OpeningBooty) return;
  // A copy, so the walk stays valid if the damage opens a box and changes the controller's list.
  // The check below skips a box that is gone by then.
  const std::vector<Ref<ActivePullable>> boxes = CatchController::Get()->PullablesCaught;
  for (const Ref<ActivePullable>& box : boxes)
    if (box) box->TakeTimeDamage(timeStep);
}

void TimedEventController::UpdateBuildingTimers(float timeStep) {
  std::vector<std::pair<int, std::shared_ptr<FurnitureStatus>>> completed, active;
  for (auto& [slot, status] : ThePlayer::Get()->data.FurnitureStatus) {
    if (status->MyState == FurnitureState::UnderConstruction) {
      // A very long time left doesn't notice a short step: what it didn't take stays for the next one.
      status->HackyTimeAccumulator += BattlefieldFilter::Get()->AdvancedFilterBuildSpeed() * timeStep;
      const double left = status->TimeRegister - status->HackyTimeAccumulator;
      // Takes out just what the register really lost. With 100 left, an empty accumulator and 5
      // seconds of progress, the register becomes 95 and the accumulator 0. If rounding leaves the
      // register as it was, the difference is 0 and the 5 stay for the next step.
      status->HackyTimeAccumulator -= status->TimeRegister - left;
      status->TimeRegister = left;
      if (left <= 0) completed.emplace_back(slot, status);
    }
    // Furniture that already has a level keeps this second timer running while it is under
    // construction, so one piece can land in both lists in the same step.
    if (status->MyState == FurnitureState::Unbuilt || status->FurnitureDevelopmentLevel == 0) continue;
    if ((status->FurnitureProcTimeRegister -= timeStep) <= 0) active.emplace_back(slot, status);
  }
  TreehouseManager& treehouse = *TreehouseManager::Get();
  const bool silent = PendingAwaySummary.has_value();
  // Handled after the loop, so the map isn't being walked if the processing changes it. Completed
  // construction goes first, then the pieces whose other timer ran out.
  for (auto& [slot, status] : completed) treehouse.ProcessBuildTimerCompletion(slot, *status, silent);
  for (auto& [slot, status] : active) treehouse.ProcessActiveTimeCompletion(slot, *status, silent);
}

void TimedEventController::UpdateOthers(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  data.BubbleEggCooldown -= timeStep;
  data.FocusOfferingCooldown -= timeStep;
  data.IdolCooldown -= timeStep;
}

void TimedEventController::UpdateJingle(float timeStep) {
  // The rate is per minute: 120 over half a second adds 1.
  ThePlayer::Get()->AddJingle(BattlefieldFilter::Get()->AdvancedFilterPassiveJingleRate() / 60 * timeStep);
}

std::shared_ptr<ActiveJob> TimedEventController::StartJob(const JobTemplate& job) {
  ThePlayer& player = *ThePlayer::Get();
  auto started = std::make_shared<ActiveJob>(job.JobFriendlyName, float(job.JobTimeInSeconds));
  // The player's data and the caller share this object, so the caller can follow the countdown.
  player.data.ProjectsInProgress.push_back(started);
  for (const auto& [item, amount] : job.Reagents)
    player.RemoveInventory(Database::Get()->GetLootItemByName(item), amount);
  player.Flush();
  return started;
}

void TimedEventController::CreateAttractorSchedule(const ActiveJob& job, bool haveAlreadyForceSpawnedOne) {
  const int arrivals = Random::Rules().Range(4, 6) - (haveAlreadyForceSpawnedOne ? 1 : 0);
  std::vector<int> freeMinutes{0, 1, 2, 3, 4, 5, 6};
  for (int i = 0; i < arrivals; ++i) {
    // Arrival number i, counted from 0, comes at minute i or later, and no minute is used twice.
    // If the first took 5, the second chooses among 1, 2, 3, 4 and 6; drawing 3 stores 180
    // seconds. The list must stay sorted for this search, and erasing keeps it so.
    const auto first = std::ranges::lower_bound(freeMinutes, i);
    // Earlier draws can use up the late minutes, for instance 5 and 6 before the sixth arrival.
    // Then there are fewer arrivals.
    if (first == freeMinutes.end()) break;
    // The upper bound has to be exclusive, or the draw could land on the end of the list.
    const auto minute = first + Random::Rules().Range(0, int(freeMinutes.end() - first));
    ThePlayer::Get()->data.AttractorPairs.push_back({job.JobName, float(*minute * 60)});
    freeMinutes.erase(minute);
  }
}

}  // namespace omnira
