/*
 * Holds the steps that DoTickUpdate runs, which move countdowns on and act on what has run out.
 * The same code serves play and the replay of an absence: while PendingAwaySummary is set,
 * arrivals, departures and income go into the summary and some news is held back. Pets arrive
 * through UpdateWanderingPets and leave through SendHome, and their income is paid from the rates
 * cached in their status. Several steps first gather what is due and act afterwards, so that the
 * acting can't disturb the walk.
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
#include "pets/island/IslandManager.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/OverchargeController.h"
#include "shell/clock/StringEvents.h"
#include "shell/clock/TimedEventController.h"
#include "shell/input/InputManager.h"
#include "state/player/ThePlayer.h"
#include "state/records/AttractorData.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {

namespace {

// Before the first Omnira reset nobody leaves: a visit that is over starts again.
constexpr float RenewedVisitSeconds = 960;
// In the first casts a pet that was petted stays busy.
constexpr int MostCastsWithLongPetting = 5;
constexpr float LeastLongPettingSeconds = 20, LongPettingSeconds = 30;

// By lifetime casts: with more gold in the bank, pets earn nothing. Later there is no limit.
constexpr std::array<double, 9> MostGoldForIslandIncome{100, 100, 200, 400, 600, 1000, 1000, 3000, 3000};
// What pets earn while the player is away, by the number of Omnira resets; later everything.
constexpr std::array<double, 2> AwayIncomeShare{0.2, 0.5};
constexpr double AwayIncomeShareFromHome = 0.1;

constexpr float WanderingPetSafetySeconds = 120;
constexpr double RoomyIslandShare = 0.35;

constexpr float LeastPowerChargeSeconds = 3;

template <std::size_t Count>
double ValueAt(const std::array<double, Count>& table, int place, double beyond) {
  // Places below 0 take the first entry and places past the end take the last argument:
  // AwayIncomeShare gives 0.2, 0.5 and 1 for 0, 1 and 2 resets.
  return place < int(Count) ? table[std::size_t(std::max(place, 0))] : beyond;
}

// Counts a pet's cooldown down. Answers whether it is over; then it is gone.
bool EndsWithin(std::shared_ptr<TimedEvent>& cooldown, float timeStep) {
  // Without a cooldown nothing ends, so the answer is no. One that reaches exactly 0 lasts until
  // the next step.
  if (!cooldown || (cooldown->TimeRemaining -= timeStep) >= 0) return false;
  cooldown->TimeRemaining = 0;
  // The pointer is emptied before the listeners run, so they find the cooldown gone.
  EventPublisher::Get()->FireCooldownComplete(std::exchange(cooldown, nullptr));
  return true;
}

// What they feel may have hung on a buff.
void RecalculateLoveRates() {
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    if (pet && status->VisitTimeRemaining > 0) status->RecalculateLoveGenerationRate(*pet);
  }
}

}  // namespace

std::vector<TimedEventController::KnownPet>& TimedEventController::KnowPets() {
  const ThePlayer& player = *ThePlayer::Get();
  const auto& statuses = player.data.PetStatuses;
  // While the player is away there may only be more of them.
  if (PendingAwaySummary && knownPets_.size() == statuses.Size()) return knownPets_;
  knownPets_.resize(statuses.Size());
  for (auto known = knownPets_.begin(); const auto& [name, status] : statuses) {
    if (known->Status != status) {
      const PetTemplate* const* pet = Database::Get()->PetLookup.Find(name);
      *known = {.Status = status, .Pet = pet ? *pet : nullptr};
      // A renewed entry has Speed 0. The -1 makes TickIntervalBasedIncome work out all speeds
      // anew; without it the pet's income countdown would stand still.
      incomeAsOf_ = -1;
    }
    known->IsFavourite = player.IsThisAFavouritePet(name);
    ++known;
  }
  return knownPets_;
}

void TimedEventController::UpdatePetStatuses(float timeStep) {
  ThePlayer& player = *ThePlayer::Get();
  std::vector<const KnownPet*> departing;

  for (const KnownPet& known : KnowPets()) {
    PetStatus& status = *known.Status;
    // Below 0 means at home, which SendHome marks with -1.
    if (!known.Pet || status.VisitTimeRemaining < 0) continue;
    // A favourite's visit doesn't run down, so it stays as long as it is one.
    if (!known.IsFavourite) status.VisitTimeRemaining -= timeStep;
    if (status.VisitTimeRemaining > 0) {
      status.TotalVisitTime += timeStep;
      // The rate is love per 90 seconds: 45 over a step of 2 seconds adds 1, to the pet and to the
      // player's battery alike.
      const double love = double(status.CurrentCombinedLoveGenerationRate) / 90 * timeStep;
      status.CurrentLove += love;
      player.data.LoveBattery += love;
      // Repeated with each step: after an absence the next frame is early enough.
      if (!PendingAwaySummary &&
          status.CurrentLove > known.Pet->GetLoveLevel(status.ActiveLoveLevel).LoveRequired)
        IslandManager::Get()->NotifyLevelUpPending(*known.Pet, status);
      if (status.PetPetCooldown || status.PetFeedCooldown || status.PetPlayCooldown)
        UpdatePetCooldowns(*known.Pet, status, timeStep);
    } else if (player.GetOmniras() > 0) {
      // Only the part of the step that the visit still lasted is counted: with 3 seconds left and
      // a step of 10, -7 + 10 = 3.
      status.TotalVisitTime += status.VisitTimeRemaining + timeStep;
      departing.push_back(&known);
    } else {
      status.VisitTimeRemaining = RenewedVisitSeconds;
      known.Pet->RegisterBuffs(status);  // which were to end with the visit
    }
  }
  // Sent home after the loop, so that what GoHomePet sets off doesn't run in the middle of the
  // walk.
  for (const KnownPet* known : departing) SendHome(*known->Pet, *known->Status);
}

void TimedEventController::UpdatePetCooldowns(const PetTemplate& pet, PetStatus& status, float timeStep) {
  const bool longPetting = ThePlayer::Get()->data.LifetimeCasts <= MostCastsWithLongPetting;
  if (longPetting && status.PetPetCooldown) {
    float& left = status.PetPetCooldown->TimeRemaining;
    // The cooldown swings between 20 and 30 seconds and doesn't end while this holds: 20.5 less a
    // step of 1 is 19.5, which becomes 30.
    if ((left -= timeStep) < LeastLongPettingSeconds) left = LongPettingSeconds;
  } else if (EndsWithin(status.PetPetCooldown, timeStep)) {
    status.RecalculateLoveGenerationRate(pet);
  }
  if (EndsWithin(status.PetFeedCooldown, timeStep)) {
    // Cleared before the rate is worked out, so that the finished meal no longer counts. The toy
    // below is handled the same way.
    status.ActiveFoodName.clear();
    status.RecalculateLoveGenerationRate(pet);
  }
  if (EndsWithin(status.PetPlayCooldown, timeStep)) {
    status.ActiveToyName.clear();
    status.RecalculateLoveGenerationRate(pet);
  }
}

void TimedEventController::SendHome(const PetTemplate& pet, PetStatus& status) {
  status.VisitTimeRemaining = -1;
  status.PetPetCooldown = status.PetFeedCooldown = status.PetPlayCooldown = nullptr;
  IslandManager::Get()->GoHomePet(pet.PetName, status);
  if (!PendingAwaySummary) return;

  // The pet must be in the remaining list to become a departed one; WelcomeWanderingPet adds those
  // that arrive during the absence.
  if (std::erase(PendingAwaySummary->PetsVisitedAndRemaining, &pet) > 0)
    PendingAwaySummary->PetsDeparted.push_back(&pet);
  else
    Log::Error("Trying to move " + pet.PetName + " to departers but its not in presenters");
  // A roll of 120 minutes with a factor of 1.1 makes 132 minutes, so the pet rests until gameTime_
  // + 7920.
  const double minutes = Random::Rules().Range(0.9f, 1.1f) * float(Random::Rules().Range(100, 140));
  wanderspawnCooldown_.Set(pet.PetName, gameTime_ + minutes * 60);
}

void TimedEventController::TickIntervalBasedIncome(float timeStep) {
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  const IslandManager& island = *IslandManager::Get();
  std::vector<KnownPet>& pets = KnowPets();
  if (std::exchange(incomeAsOf_, filter.Changes()) != filter.Changes()) {
    shareWhileAway_ = ValueAt(AwayIncomeShare, player.GetOmniras(), 1);
    shareFromHome_ = filter.SimpleFilter(FilterRequest::GenericWFHCoefficent, 0.f) / 10'000;
    for (KnownPet& known : pets)
      if (known.Pet) known.Speed = filter.AdvancedFilterPetGenerationSpeed(*known.Pet);
  }

  // First who is due, without a branch for it: the processor can't foresee it either, and would lose more
  // time with wrong guesses than with all the rest.
  due_.resize(pets.size());
  std::size_t dueCount = 0;
  for (std::size_t place = 0; place < pets.size(); ++place) {
    if (!pets[place].Pet) continue;
    float& left = pets[place].Status->TimeUntilNextCurrencyGenerationEvent;
    left -= pets[place].Speed * timeStep;
    // Written for each pet but kept only if the count moves on, otherwise the next one overwrites
    // it. With 3, -1 and -2 left, due_ begins with 1, 2 and dueCount is 2.
    due_[dueCount] = place;
    dueCount += left < 0;
  }

  const double shareFromIsland = PendingAwaySummary ? shareWhileAway_ : 1;
  Random& luck = Random::Rules();
  earnedAway_.clear();
  for (const std::size_t place : std::span(due_).first(dueCount)) {
    KnownPet& known = pets[place];
    PetStatus& status = *known.Status;
    // Set anew and not added to, so a pet earns at most once a step, however long the step is.
    status.TimeUntilNextCurrencyGenerationEvent = float(luck.Range(6, 15));

    double value = status.CachedPrimaryTotalGenRate + status.CachedSecondaryTotalGenRate;
    const bool mayBeHere = status.VisitTimeRemaining > 0 || island.InParty;
    // The actor decides whether the pet earns as one on the island; the status only tells when it
    // is worth looking for.
    if (mayBeHere && !known.Actor) known.Actor = island.GetActorFor(known.Pet->PetName);
    if (known.Actor) {
      value *= shareFromIsland;
    } else {
      if (shareFromHome_ <= 0) continue;
      value *= shareFromHome_;
      // With a home share of 0.05, an income of 200 brings 10 in play and 1 in an absence.
      if (PendingAwaySummary) value *= AwayIncomeShareFromHome;
    }

    if (PendingAwaySummary) {
      PendingAwaySummary->TotalGoldGenerated += value;
      earnedAway_.push_back(value);
    } else if (known.Actor) {
      BankIslandIncome(*known.Actor, value);
    } else {
      player.AddBankedGold(value, false);
    }
  }
  player.AddBankedGold(earnedAway_, false);
}

void TimedEventController::BankIslandIncome(CreatureIslandActor& actor, double value) {
  ThePlayer& player = *ThePlayer::Get();
  actor.IncomeProc(value);
  // At 2 lifetime casts the limit is 200: a bank of exactly 200 still takes the income, a fuller
  // one doesn't. From 9 casts on there is none. IncomeProc has run either way.
  const double mostGold = ValueAt(MostGoldForIslandIncome, player.data.LifetimeCasts, INFINITY);
  if (player.data.BankedGold <= mostGold) player.AddBankedGold(value, false);
}

void TimedEventController::UpdateJobs(float timeStep) {
  const auto& jobs = ThePlayer::Get()->GetJobsInProgress();
  for (std::size_t i = 0; i < jobs.size() && jobs[i]->TimeRemaining >= 0; ++i) {
    // Keeps BlueprintFinished to a single firing: a job that lands on exactly 0 is taken below it
    // by the next step, but no longer counts as running.
    const bool wasRunning = jobs[i]->TimeRemaining > 0;
    jobs[i]->TimeRemaining -= timeStep;
    if (wasRunning && jobs[i]->TimeRemaining <= 0)
      EventPublisher::Get()->FireStringEvent("BlueprintFinished");
  }
}

void TimedEventController::UpdateBuffs(float timeStep) {
  // Looked for once in an absence, as long as no bonus changes.
  const long changes = BattlefieldFilter::Get()->Changes();
  // The exchange comes first so that it also runs in play; behind the other condition it would be
  // skipped and timedBuffsAsOf_ would go stale.
  if (std::exchange(timedBuffsAsOf_, changes) != changes || !PendingAwaySummary) {
    timedBuffs_.clear();
    for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs)
      if (buff->ExpiryType == BuffExpiryType::Time) timedBuffs_.push_back(buff);
  }
  std::vector<std::shared_ptr<Buff>> expired;
  for (const std::shared_ptr<Buff>& buff : timedBuffs_)
    if ((buff->ExpiryValue -= timeStep) <= 0) expired.push_back(buff);

  // Gone before anybody is told: who works out a value anew must not find it any more.
  for (const std::shared_ptr<Buff>& buff : expired) {
    ThePlayer::Get()->RemoveBuff(buff->BuffIdentifier);
    if (buff->FriendlyName == IslandManager::PartyBuffName) IslandManager::Get()->StopTheParty();
    BattlefieldFilter::Get()->NotifyBuffTimeExpired(*buff);
  }
  if (!expired.empty()) RecalculateLoveRates();
}

void TimedEventController::UpdateWanderingPets(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  IslandManager& island = *IslandManager::Get();
  data.TimeUntilNextWanderingPet -= timeStep;
  data.WanderingPetSafetyTimer -= timeStep;

  bool roomy = false;
  if (data.WanderingPetSafetyTimer <= 0) {
    data.WanderingPetSafetyTimer = WanderingPetSafetySeconds;
    // Every 120 seconds a roomy island can bring a visitor early: with 10 places, 4 free ones make
    // 0.4 and suffice, 3 make 0.3 and don't.
    roomy = double(island.GetUnoccupiedCapacity()) / island.GetCurrentCapacity() >= RoomyIslandShare;
  }
  if (data.TimeUntilNextWanderingPet > 0 && !roomy) return;

  // On a full island the turn passes without a visitor, but the wait below still starts anew.
  if (const PetTemplate* pet = island.IsIslandAtCapacity() ? nullptr : RollWanderingPet())
    WelcomeWanderingPet(*pet);
  // Counted after the welcome, so an only newcomer makes the next wait 10 to 15 minutes and not 30
  // to 60.
  const bool alone = island.LiveActors.Size() == 1;
  data.TimeUntilNextWanderingPet =
      alone ? Random::Rules().Range(600.f, 900.f) : Random::Rules().Range(1800.f, 3600.f);
}

const PetTemplate* TimedEventController::RollWanderingPet() const {
  std::vector<const PetTemplate*> candidates;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* const* pet = Database::Get()->PetLookup.Find(name);
    const bool rests = PendingAwaySummary && wanderspawnCooldown_.Get(name) > gameTime_;
    if (pet && status->Discovered && !rests && !IslandManager::Get()->YouGotAnyOfThem(name))
      candidates.push_back(*pet);
  }
  if (!candidates.empty()) return candidates[std::size_t(Random::Rules().Range(0, int(candidates.size())))];
  Log::Info("Failing to spawn a wanderer because nothing survived the filters");
  return nullptr;
}

void TimedEventController::WelcomeWanderingPet(const PetTemplate& pet) {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::PetArrivals);
  player.IncrementSimpleMaximumStat(Counters::LifetimePetArrivals);
  // The visit and what it brings each have the rate worked out. Once, in the end, is enough.
  isRateHeld_ = true;
  // Guarded, so that a failing spawn still gets to the release of isRateHeld_; left set, it would
  // freeze the passive rate.
  const bool came = RunGuarded(this, [&] {
    IslandManager::Get()->SimpleSpawnPet(pet, *player.SafeGetPetStatus(pet.PetName), false, false);
  });
  isRateHeld_ = false;
  HardRecalculatePassiveRate();
  if (!came) return;
  if (PendingAwaySummary) {
    PendingAwaySummary->PetsVisitedAndRemaining.push_back(&pet);
    PendingAwaySummary->DynamicPetsVisited.push_back(&pet);
  } else if (player.HasViewedTutorial(Lessons::TipGoHome)) {
    MessageController::Get()->SendTipOnce(
        Lessons::TipWanderspawn,
        "If there is spare room on your island, pets you have discovered will sometimes come to visit "
        "automatically");
  }
}

void TimedEventController::TickFavouritePetChangeCooldown(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  for (float* cooldown : {&data.FavouritePet1ChangeCooldown, &data.FavouritePet2ChangeCooldown,
                          &data.FavouritePet3ChangeCooldown})
    if (*cooldown >= 0) *cooldown -= timeStep;
}

void TimedEventController::CheckGoldenHook() {
  ThePlayer& player = *ThePlayer::Get();
  const DateTime now = DateTime::Now();
  // Goes by the calendar and not by timeStep, so replaying many steps brings it no sooner.
  if (now <= player.data.NextGoldenHookTime || !player.HasFullyClaimedUpgrade("Shower")) return;
  Log::Info("passthrough");
  // Set and flushed before the map is made, so the same day can't bring a second one if the game
  // is left here.
  player.data.NextGoldenHookTime = now.TomorrowAt(9, 30);
  player.Flush();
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
  maps.insert(maps.begin(), map);
  HomecomingLessons::Get()->JustGeneratedGoldenHook();
  OverchargeController::Get()->SyncUp(true);
}

void TimedEventController::UpdatePowerCharges(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  if ((data.PowerChargeGenerationCooldown -= timeStep) >= 0) return;
  const double interval = BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::PowerChargeInterval,
                                                                        HardPowerChargesInterval);
  // 120 seconds before bonuses, and not under 3. Set and not added to, so even a long step brings
  // one charge at most.
  data.PowerChargeGenerationCooldown = std::max(LeastPowerChargeSeconds, float(interval));
  if (data.PowerCharges < OverchargeController::MostCharges) ++data.PowerCharges;
  ThePlayer::Get()->Flush();
  EventPublisher::Get()->FireSimpleStringEvent(StringEvents::GainedPowerCharge);
}

void TimedEventController::UpdatePendingBoxes(float timeStep) {
  if (!PendingAwaySummary || InputManager::Get()->CurrentState != GameState::OpeningBooty) return;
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
      // Only what the subtraction really took leaves the accumulator: 10 less 0.5 makes 9.5 and
      // empties it, while a step too small to change the time left stays whole.
      status->HackyTimeAccumulator -= status->TimeRegister - left;
      status->TimeRegister = left;
      if (left <= 0) completed.emplace_back(slot, status);
    }
    if (status->MyState == FurnitureState::Unbuilt || status->FurnitureDevelopmentLevel == 0) continue;
    // Not reset here: the slot comes up again with each step until something sets the register
    // above 0.
    if ((status->FurnitureProcTimeRegister -= timeStep) <= 0) active.emplace_back(slot, status);
  }
  TreehouseManager& treehouse = *TreehouseManager::Get();
  const bool silent = PendingAwaySummary.has_value();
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
  // The rate is per minute: 60 a minute adds 2 in a step of 2 seconds.
  ThePlayer::Get()->data.OwnedJingle +=
      BattlefieldFilter::Get()->AdvancedFilterPassiveJingleRate() / 60 * timeStep;
}

std::shared_ptr<ActiveJob> TimedEventController::StartJob(const JobTemplate& job) {
  ThePlayer& player = *ThePlayer::Get();
  auto started = std::make_shared<ActiveJob>(job.JobFriendlyName, float(job.JobTimeInSeconds));
  // The job and the price paid for it are both in place before the one Flush. Whether the reagents
  // suffice must be known before the call, as it isn't asked here.
  player.data.ProjectsInProgress.push_back(started);
  for (const auto& [item, amount] : job.Reagents)
    player.RemoveInventory(Database::Get()->GetLootItemByName(item), amount);
  player.Flush();
  return started;
}

void TimedEventController::CreateAttractorSchedule(const ActiveJob& job, bool haveAlreadyForceSpawnedOne) {
  // Four or five arrivals, as the upper bound is left out, and one less if a pet has already come.
  const int arrivals = Random::Rules().Range(4, 6) - (haveAlreadyForceSpawnedOne ? 1 : 0);
  std::vector<int> freeMinutes{0, 1, 2, 3, 4, 5, 6};
  for (int i = 0; i < arrivals; ++i) {
    // Arrival i, counted from 0, takes a free minute from i on. If the first takes 3, the second
    // chooses among 1, 2, 4, 5 and 6. Erasing keeps the list sorted, which lower_bound needs.
    const auto first = std::ranges::lower_bound(freeMinutes, i);
    // Earlier picks can use up the late minutes: after 4, 5, 6 and 3 nothing is left for arrival
    // 4, and the schedule ends short.
    if (first == freeMinutes.end()) break;
    const auto minute = first + Random::Rules().Range(0, int(freeMinutes.end() - first));
    ThePlayer::Get()->data.AttractorPairs.push_back({job.JobName, float(*minute * 60)});
    freeMinutes.erase(minute);
  }
}

}  // namespace omnira
