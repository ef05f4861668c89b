/*
 * Carries out the care of a pet: locks, tastes, love, cooldowns, levels and the change to Excel.
 * Stroke works at once, whereas Serve only counts the action and promises a gain; the item leaves
 * the inventory later, in GiveWatched or GiveUnwatched. Those two use up the item, let a special
 * one work, add the love and start the cooldown, though not in the same order. The state lives in
 * the player's data and in the status of each pet, looked up by name.
 */
#include "pets/care/PetCare.h"

#include <algorithm>
#include <array>
#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/island/CreatureIslandActor.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::PetCare {
namespace {

PetStatus& StatusOf(const PetTemplate& pet) {
  return *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
}

// A template, so that it takes a const status as well as one that can be changed. Pet would get
// the food map, so callers pass Feed or Play.
auto& AffinitiesOf(auto& status, PetAction action) {
  return action == PetAction::Play ? status.ToyAffinityLevels : status.FoodAffinityLevels;
}

std::shared_ptr<TimedEvent>& CooldownOf(PetStatus& status, PetAction action) {
  if (action == PetAction::Pet) return status.PetPetCooldown;
  return action == PetAction::Play ? status.PetPlayCooldown : status.PetFeedCooldown;
}

AffinityLevel RollAffinity(const OrderedMap<std::string, AffinityLevel>& known) {
  using enum AffinityLevel;
  // There are six slots, and each liking already known takes one from its kind. After one OK and
  // one Great the weights are 0, 2, 1 and 1, so Good has 2 of the 4 left. With all six taken, a
  // further item is Good.
  Helpers::WeightedValues<AffinityLevel> left{{1, OK}, {2, Good}, {2, Great}, {1, Perfect}};
  for (auto& [weight, level] : left) {
    for (const auto& [item, liking] : known)
      if (liking == level && weight > 0) --weight;
  }
  return Helpers::TotalWeight(left) > 0 ? Helpers::QuickRatioChart(left) : Good;
}

GainKind KindOf(PetAction action) {
  return action == PetAction::Feed ? GainKind::Food : GainKind::Toy;
}

struct Taste {
  AffinityLevel Liking;
  int Love;
};
// As the pet is now: a special item may change it.
Taste UseUp(const Treat& treat) {
  PetStatus& status = StatusOf(*treat.Pet);
  const AffinityLevel liking = GetOrGenerateAffinity(status, treat.Action, *treat.Item);
  ThePlayer::Get()->RemoveInventory(*treat.Item, 1);
  (treat.Action == PetAction::Play ? status.ActiveToyName : status.ActiveFoodName) = treat.Item->DisplayName;
  return {liking,
          BattlefieldFilter::Get()->AdvancedFilterLoveGainedForPetAction(*treat.Pet, treat.Action, liking)};
}

void LetWork(const Treat& treat) {
  AdvancedFoodAndToyController::MaybeProcAdvanced(*treat.Item, *treat.Pet, StatusOf(*treat.Pet));
}

// In the first casts they are what the lessons count on.
std::array<int, 4> RollBonusCounts(const PetTemplate& pet, int primaryMassage, int secondaryMassage) {
  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  if (casts < 4) return {1, 2, 2, 3};
  // This has to stand before the next test: at 5 casts a Bluesky gets 1, 1, 2, 2 and another pet
  // 3, 2, 2, 3. The massages add to the random counts only, from 8 casts on, or from 15 for the
  // Bluesky.
  if (casts <= 14 && pet.PetName == "Bluesky") return {1, 1, 2, 2};
  if (casts < 8) return {3, 2, 2, 3};
  Random& random = Random::Rules();
  return {random.Range(1, 3) + primaryMassage, random.Range(2, 4) + primaryMassage,
          random.Range(1, 3) + secondaryMassage, random.Range(2, 4) + secondaryMassage};
}

}  // namespace

int LevelNeededFor(PetAction action) {
  if (action == PetAction::Pet) return 0;
  return action == PetAction::Feed ? 5 : 10;
}

bool IsKnown(PetAction action) {
  if (action == PetAction::Pet) return true;
  return Stat(action == PetAction::Feed ? FilterRequest::FeedEnabled : FilterRequest::PlayEnabled) > 0;
}

bool IsLocked(PetAction action, const PetStatus& status) {
  return !IsKnown(action) || status.ActiveLoveLevel < LevelNeededFor(action);
}

AffinityLevel KnownAffinity(const PetStatus& status, PetAction action, const LootItemTemplate& item) {
  const AffinityLevel* known = AffinitiesOf(status, action).Find(item.DisplayName);
  return known ? *known : AffinityLevel::Unknown;
}

AffinityLevel GetOrGenerateAffinity(PetStatus& status, PetAction action, const LootItemTemplate& item) {
  // Special items have a fixed liking that isn't stored, so they take no slot from RollAffinity.
  if (AdvancedFoodAndToyController::IsSpecial(item)) return AffinityLevel::Great;
  auto& known = AffinitiesOf(status, action);
  if (!known.Has(item.DisplayName)) {
    known.Set(item.DisplayName, RollAffinity(known));
    ThePlayer::Get()->Flush();
  }
  return known.At(item.DisplayName);
}

void AddLove(const PetTemplate& pet, int amount) {
  ThePlayer::Get()->data.LoveBattery += amount;
  // UpdatePetStatus is given the new total, not the gain.
  ThePlayer::Get()->UpdatePetStatus(pet, StatusOf(pet).CurrentLove + amount);
}

void StartCooldown(const PetTemplate& pet, PetAction action) {
  const auto seconds = float(BattlefieldFilter::GetPetActionCooldown(action));
  PetStatus& status = StatusOf(pet);
  CooldownOf(status, action) = std::make_shared<TimedEvent>(TimedEvent::Lasting(seconds));
  // Love grows faster with more cooldowns running, so the rate is worked out once the new one is
  // in place.
  status.RecalculateLoveGenerationRate(pet);
}

int CountRunningCooldowns(const PetStatus& status) {
  const std::array all{status.PetPetCooldown.get(), status.PetFeedCooldown.get(),
                       status.PetPlayCooldown.get()};
  return int(std::ranges::count_if(all, [](const TimedEvent* one) { return one && one->TimeRemaining > 0; }));
}

void Stroke(const PetTemplate& pet) {
  AddLove(pet, BattlefieldFilter::Get()->AdvancedFilterLoveGainedForPetAction(pet, PetAction::Pet,
                                                                              AffinityLevel::Good));
  StartCooldown(pet, PetAction::Pet);
}

PendingGains::Gain Serve(const Treat& treat) {
  ThePlayer::Get()->IncrementSimpleMaximumStat(
      treat.Action == PetAction::Feed ? Counters::LifetimePetFeedActions : Counters::LifetimePetPlayActions);
  return PendingGains::Get()->Promise(
      {.Kind = KindOf(treat.Action), .Name = treat.Item->DisplayName, .Pet = treat.Pet->PetName});
}

bool IsUnderWay(const PetTemplate& pet, PetAction action) {
  // KindOf would take petting for a toy, so it is answered here; Stroke promises nothing that
  // could be owed.
  if (action == PetAction::Pet) return false;
  return std::ranges::any_of(ThePlayer::Get()->data.OwedGains, [&](const auto& owed) {
    return owed->Kind == KindOf(action) && owed->Pet == pet.PetName;
  });
}

int CountUnserved(const LootItemTemplate& item) {
  // Items promised to a pet are still in the inventory and are taken off here: with 3 held and 1
  // on its way, 2 are left. Gains that name no pet don't count.
  int count = ThePlayer::Get()->GetInventoryCount(item);
  for (const auto& owed : ThePlayer::Get()->data.OwedGains)
    count -= !owed->Pet.empty() && owed->Name == item.DisplayName;
  return count;
}

AffinityLevel GiveWatched(const Treat& treat) {
  const auto [liking, love] = UseUp(treat);
  // The effect comes before the love: Ambrosia sets CurrentLove to 1, and a gain of 50 then asks
  // for 51. The gain itself was fixed in UseUp, before the effect.
  LetWork(treat);
  AddLove(*treat.Pet, love);
  StartCooldown(*treat.Pet, treat.Action);
  return liking;
}

void GiveUnwatched(const Treat& treat) {
  // Here the love goes in first, so an Ambrosia resets it along with the rest and leaves
  // CurrentLove at 1.
  AddLove(*treat.Pet, UseUp(treat).Love);
  LetWork(treat);
  StartCooldown(*treat.Pet, treat.Action);
}

std::vector<double> LoveThresholds(const PetTemplate& pet, const PetStatus& status) {
  // Should the level be above the cap, the list still reaches it. The index is the level, so a
  // highest of 20 gives 21 entries.
  const int highest = std::max(status.GetLoveLevelCap(pet), status.ActiveLoveLevel);
  std::vector<double> thresholds;
  for (int level = 0; level <= highest; ++level) thresholds.push_back(pet.GetLoveLevel(level).LoveRequired);
  return thresholds;
}

void RaiseLevel(const PetTemplate& pet) {
  ThePlayer& player = *ThePlayer::Get();
  PetStatus& status = StatusOf(pet);
  // The level is raised inside this call, so the steps after it work with the new one. Whether the
  // pet has enough love is for the caller to check.
  player.RegisterSimpleMaximumStat(Counters::LifetimeBestPetLevel, ++status.ActiveLoveLevel);
  player.RegisterSimpleMaximumStat(Counters::LifetimeTotalPetLevels, player.GetTotalPetLevels());
  player.IncrementSimpleMaximumStat(Counters::TotalPetLevels);
  status.RegisterBuffs(pet);
  IslandManager::Get()->PetLeveledUp(pet.PetName);
  player.Flush();
}

std::vector<const LootItemTemplate*> RollBonusItems(const PetTemplate& pet, int primaryMassage,
                                                    int secondaryMassage) {
  const std::array names{&pet.GeneratorFirstItem, &pet.GeneratorSecondItem, &pet.ExcelGeneratorFirstItem,
                         &pet.ExcelGeneratorSecondItem};
  const std::array counts = RollBonusCounts(pet, primaryMassage, secondaryMassage);
  std::vector<const LootItemTemplate*> items;
  for (std::size_t i = 0; i < names.size(); ++i) {
    // A negative count would turn into a huge one in insert, so only counts above 0 go in.
    if (counts[i] > 0) items.insert(items.end(), counts[i], &Database::Get()->GetLootItemByName(*names[i]));
  }
  return Shuffle(std::move(items));
}

// The old value of IsExcel decides about the counter, so calling this again for the same pet
// doesn't count it twice.
void MakeExcel(const PetTemplate& pet, Change change) {
  PetStatus& status = StatusOf(pet);
  // Form and count outlast an ascension; the Egghog's card doesn't.
  if (!std::exchange(status.IsExcel, true))
    ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::LifetimeExcelPetCount);
  IslandManager& island = *IslandManager::Get();
  // A pet that is on the island changes its look in place; otherwise it is spawned, with IsExcel
  // already set in the status passed along.
  if (island.YouGotAnyOfThem(pet.PetName))
    island.GetActorFor(pet.PetName)->DoPeriOutfitChange(change == Change::InSparkles);
  else
    island.SimpleSpawnPet(pet, status, true, false);
  status.RegisterBuffs(pet);
}

}  // namespace omnira::PetCare
