/*
 * Moves the pets on by one time step: visits run down, love and gold build up, cooldowns end and
 * wanderers arrive. The sign of VisitTimeRemaining carries the state of a visit: above zero it
 * runs, below zero the pet is at home. The steps for visits and income share a cached list that
 * KnowPets brings up to date, while wanderers are drawn from the player's own statuses. When a
 * time away is replayed, gold, arrivals and departures are also noted in its summary.
 */
#include "pets/island/IslandLife.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>
#include <span>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "foundation/definitions/Database.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "session/clock/TimedEventController.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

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

// A place past the end gives the value for beyond, one below zero the first entry. One Omnira
// reset reads 0.5 from AwayIncomeShare, two give the 1 that the caller passes.
template <std::size_t Count>
double ValueAt(const std::array<double, Count>& table, int place, double beyond) {
  return place < int(Count) ? table[std::size_t(std::max(place, 0))] : beyond;
}

// Counts a pet's cooldown down. Answers whether it is over; then it is gone.
bool EndsWithin(std::shared_ptr<TimedEvent>& cooldown, float timeStep) {
  // The time is taken off within the condition. A cooldown that lands exactly on zero lasts until
  // the next step, and an empty one answers false, so its end is reported once.
  if (!cooldown || (cooldown->TimeRemaining -= timeStep) >= 0) return false;
  cooldown->TimeRemaining = 0;
  EventPublisher::Get()->FireCooldownComplete(std::exchange(cooldown, nullptr));
  return true;
}

// There is one while a time away is replayed.
std::optional<AwaySummary>& Away() {
  return TimedEventController::Get()->PendingAwaySummary;
}

}  // namespace

// Entries are matched to the statuses by place and checked by pointer; a different pointer
// rebuilds the entry and drops its actor. The result is the shared list itself, which a further
// call may change.
std::vector<IslandLife::KnownPet>& IslandLife::KnowPets() {
  const ThePlayer& player = *ThePlayer::Get();
  const auto& statuses = player.data.PetStatuses;
  // While the player is away there may only be more of them.
  if (Away() && knownPets_.size() == statuses.Size()) return knownPets_;
  knownPets_.resize(statuses.Size());
  for (auto known = knownPets_.begin(); const auto& [name, status] : statuses) {
    if (known->Status != status) {
      const PetTemplate* const* pet = Database::Get()->PetLookup.Find(name);
      *known = {.Status = status, .Pet = pet ? *pet : nullptr};
      // A fresh entry has speed 0, with which its timer would stand still. This makes the income
      // step work out the speeds again.
      incomeAsOf_ = -1;
    }
    known->IsFavourite = player.IsThisAFavouritePet(name);
    ++known;
  }
  return knownPets_;
}

void IslandLife::UpdatePetStatuses(float timeStep) {
  ThePlayer& player = *ThePlayer::Get();
  const bool isAway = Away().has_value();
  std::vector<const KnownPet*> departing;

  for (const KnownPet& known : KnowPets()) {
    PetStatus& status = *known.Status;
    // Zero passes here: the branches below end or renew such a visit in this same step.
    if (!known.Pet || status.VisitTimeRemaining < 0) continue;
    if (!known.IsFavourite) status.VisitTimeRemaining -= timeStep;
    if (status.VisitTimeRemaining > 0) {
      status.TotalVisitTime += timeStep;
      // A rate of 45 over a step of 2 seconds gives 45 / 90 * 2 = 1 love, credited to both the pet
      // and the player's battery.
      const double love = double(status.CurrentCombinedLoveGenerationRate) / 90 * timeStep;
      status.CurrentLove += love;
      player.data.LoveBattery += love;
      // Repeated with each step: after an absence the next frame is early enough.
      if (!isAway && status.CurrentLove > known.Pet->GetLoveLevel(status.ActiveLoveLevel).LoveRequired)
        IslandManager::Get()->NotifyLevelUpPending(*known.Pet, status);
      if (status.PetPetCooldown || status.PetFeedCooldown || status.PetPlayCooldown)
        UpdatePetCooldowns(*known.Pet, status, timeStep);
    } else if (player.GetOmniras() > 0) {
      // The time left is at or below zero by now; adding the step back gives the part that was
      // still visit. With 3 seconds left and a step of 10, -7 + 10 counts 3.
      status.TotalVisitTime += status.VisitTimeRemaining + timeStep;
      departing.push_back(&known);
    } else {
      status.VisitTimeRemaining = RenewedVisitSeconds;
      status.RegisterBuffs(*known.Pet);  // which were to end with the visit
    }
  }
  for (const KnownPet* known : departing) SendHome(*known->Pet, *known->Status);
}

void IslandLife::UpdatePetCooldowns(const PetTemplate& pet, PetStatus& status, float timeStep) {
  const bool longPetting = ThePlayer::Get()->data.LifetimeCasts <= MostCastsWithLongPetting;
  // In the first casts petting doesn't run out here: once less than 20 seconds are left, it jumps
  // back to 30. Later the other branch counts down whatever is left.
  if (longPetting && status.PetPetCooldown) {
    float& left = status.PetPetCooldown->TimeRemaining;
    if ((left -= timeStep) < LeastLongPettingSeconds) left = LongPettingSeconds;
  } else if (EndsWithin(status.PetPetCooldown, timeStep)) {
    status.RecalculateLoveGenerationRate(pet);
  }
  if (EndsWithin(status.PetFeedCooldown, timeStep)) {
    status.ActiveFoodName.clear();
    status.RecalculateLoveGenerationRate(pet);
  }
  if (EndsWithin(status.PetPlayCooldown, timeStep)) {
    status.ActiveToyName.clear();
    status.RecalculateLoveGenerationRate(pet);
  }
}

void IslandLife::SendHome(const PetTemplate& pet, PetStatus& status) {
  // Set here as well as in GoHomePet, which returns early if it finds no actor. The visit ends
  // even then.
  status.VisitTimeRemaining = -1;
  status.PetPetCooldown = status.PetFeedCooldown = status.PetPlayCooldown = nullptr;
  IslandManager::Get()->GoHomePet(pet.PetName, status);
  if (!Away()) return;

  if (std::erase(Away()->PetsVisitedAndRemaining, &pet) > 0)
    Away()->PetsDeparted.push_back(&pet);
  else
    Log::Error("Trying to move " + pet.PetName + " to departers but its not in presenters");
  // Between 90 and 154 minutes: 100 * 0.9 at the least, 140 * 1.1 at the most. Kept as a moment on
  // the game clock, so nothing has to count it down.
  const double minutes = Random::Rules().Range(0.9f, 1.1f) * float(Random::Rules().Range(100, 140));
  wanderspawnCooldown_.Set(pet.PetName, TimedEventController::Get()->GameTime() + minutes * 60);
}

void IslandLife::TickIntervalBasedIncome(float timeStep) {
  ThePlayer& player = *ThePlayer::Get();
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  const IslandManager& island = *IslandManager::Get();
  std::vector<KnownPet>& pets = KnowPets();
  // Stores the new count of changes and compares the old one with it, so the filters are asked
  // again only after a change or after Forget.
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
    // The place is written in any case, but the count moves on only if the pet is due, so the next
    // one overwrites a pet that isn't. If only 1 of the places 0, 1 and 2 is due, slot 0 ends up
    // with 1 and the count is 1.
    due_[dueCount] = place;
    dueCount += left < 0;
  }

  const double shareFromIsland = Away() ? shareWhileAway_ : 1;
  Random& luck = Random::Rules();
  earnedAway_.clear();
  for (const std::size_t place : std::span(due_).first(dueCount)) {
    KnownPet& known = pets[place];
    PetStatus& status = *known.Status;
    status.TimeUntilNextCurrencyGenerationEvent = float(luck.Range(6, 15));

    double value = status.CachedPrimaryTotalGenRate + status.CachedSecondaryTotalGenRate;
    const bool mayBeHere = status.VisitTimeRemaining > 0 || island.InParty;
    // Looked up while the reference is empty, then kept between steps. In a party the guests are
    // found too, though their visit time is below zero.
    if (mayBeHere && !known.Actor) known.Actor = island.GetActorFor(known.Pet->PetName);
    if (known.Actor) {
      value *= shareFromIsland;
    } else {
      if (shareFromHome_ <= 0) continue;
      value *= shareFromHome_;
      if (Away()) value *= AwayIncomeShareFromHome;
    }

    if (Away()) {
      Away()->TotalGoldGenerated += value;
      earnedAway_.push_back(value);
    } else if (known.Actor) {
      BankIslandIncome(*known.Actor, value);
    } else {
      player.AddBankedGold(value, false);
    }
  }
  player.AddBankedGold(earnedAway_, false);
}

void IslandLife::BankIslandIncome(CreatureIslandActor& actor, double value) {
  ThePlayer& player = *ThePlayer::Get();
  actor.IncomeProc(value);
  // The bank is compared before the gold is added, so it may end above the limit: with a limit of
  // 100, a bank of 95 takes 20, stands at 115 and then takes no more from here.
  const double mostGold = ValueAt(MostGoldForIslandIncome, player.data.LifetimeCasts, INFINITY);
  if (player.data.BankedGold <= mostGold) player.AddBankedGold(value, false);
}

void IslandLife::UpdateWanderingPets(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  IslandManager& island = *IslandManager::Get();
  data.TimeUntilNextWanderingPet -= timeStep;
  data.WanderingPetSafetyTimer -= timeStep;

  bool roomy = false;
  if (data.WanderingPetSafetyTimer <= 0) {
    data.WanderingPetSafetyTimer = WanderingPetSafetySeconds;
    roomy = double(island.GetUnoccupiedCapacity()) / island.GetCurrentCapacity() >= RoomyIslandShare;
  }
  if (data.TimeUntilNextWanderingPet > 0 && !roomy) return;

  if (const PetTemplate* pet = island.IsIslandAtCapacity() ? nullptr : RollWanderingPet())
    WelcomeWanderingPet(*pet);
  // Counted after the welcome, so a pet that came to an empty island counts itself, and the next
  // try follows in 10 to 15 minutes instead of 30 to 60.
  const bool alone = island.LiveActors.Size() == 1;
  data.TimeUntilNextWanderingPet =
      alone ? Random::Rules().Range(600.f, 900.f) : Random::Rules().Range(1800.f, 3600.f);
}

const PetTemplate* IslandLife::RollWanderingPet() const {
  std::vector<const PetTemplate*> candidates;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* const* pet = Database::Get()->PetLookup.Find(name);
    const bool rests = Away() && wanderspawnCooldown_.Get(name) > TimedEventController::Get()->GameTime();
    if (pet && status->Discovered && !rests && !IslandManager::Get()->YouGotAnyOfThem(name))
      candidates.push_back(*pet);
  }
  if (!candidates.empty()) return candidates[std::size_t(Random::Rules().Range(0, int(candidates.size())))];
  Log::Info("Failing to spawn a wanderer because nothing survived the filters");
  return nullptr;
}

void IslandLife::WelcomeWanderingPet(const PetTemplate& pet) {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::PetArrivals);
  player.IncrementSimpleMaximumStat(Counters::LifetimePetArrivals);
  // Becomes true after the spawn has returned, so an arrival that wasn't carried through is
  // neither noted in the summary nor explained.
  bool came = false;
  PassiveIncome::Get()->RecalculateOnceAfter([&] {
    IslandManager::Get()->SimpleSpawnPet(pet, *player.SafeGetPetStatus(pet.PetName), false, false);
    came = true;
  });
  if (!came) return;
  if (Away()) {
    Away()->PetsVisitedAndRemaining.push_back(&pet);
    Away()->DynamicPetsVisited.push_back(&pet);
  } else if (player.HasViewedTutorial(Lessons::TipGoHome)) {
    MessageController::Get()->SendTipOnce(
        Lessons::TipWanderspawn,
        "If there is spare room on your island, pets you have discovered will sometimes come to visit "
        "automatically");
  }
}

void IslandLife::TickFavouritePetChangeCooldown(float timeStep) {
  PlayerData& data = ThePlayer::Get()->data;
  // Each one stops at its first value below zero, so zero itself still counts as running.
  for (float* cooldown : {&data.FavouritePet1ChangeCooldown, &data.FavouritePet2ChangeCooldown,
                          &data.FavouritePet3ChangeCooldown})
    if (*cooldown >= 0) *cooldown -= timeStep;
}

std::vector<const PetTemplate*> IslandLife::Visitors() {
  std::vector<const PetTemplate*> visitors;
  for (const KnownPet& known : KnowPets())
    if (known.Pet && known.Status->VisitTimeRemaining > 0) visitors.push_back(known.Pet);
  return visitors;
}

void IslandLife::RecalculateLoveRates() {
  // Love grows only during a visit, so pets at home are passed over.
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    if (pet && status->VisitTimeRemaining > 0) status->RecalculateLoveGenerationRate(*pet);
  }
}

}  // namespace omnira
