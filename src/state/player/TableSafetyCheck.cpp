// What a loaded save may hold that the data doesn't: it is older or newer than the data, or spoilt.
#include <algorithm>
#include <limits>
#include <type_traits>
#include <utility>

#include "columns/records/ColumnOccupant.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WaiterDefinition.h"
#include "engine/scene/Log.h"
#include "focus/records/FocusItem.h"
#include "focus/records/TreasureMap.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "state/records/OwedGain.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

namespace {

// More than anybody reaches, with room for what the rules add to it or multiply it by.
constexpr int AnyNumber = 10'000'000;
constexpr int BestFocusQuality = 8;
// The largest finite number, so an infinite amount counts as too high and is brought down to it.
constexpr double AnyFactor = std::numeric_limits<double>::max();

// The number's type is taken from the first argument alone. That lets callers pass a plain 0 as
// the limit of a double.
template <class Number>
void HoldWithin(Number& number, std::type_identity_t<Number> lowest, std::type_identity_t<Number> highest,
                const std::string& what) {
  // Limits that are the wrong way round mean that there is nothing to measure by, as with an empty
  // table or list. The number then stays as it was saved.
  if (highest < lowest || (number >= lowest && number <= highest)) return;
  Log::Error("The saved " + what + ", " + std::to_string(number) + ", is none that the game has");
  number = std::clamp(number, lowest, highest);
}

// Holds a number between the lowest and the highest key of a table. With keys 1 to 5, a saved 9
// becomes 5 and a saved 0 becomes 1.
template <class Table>
void HoldToTable(int& number, const Table& table, const std::string& what) {
  // An empty table leaves these two as they are, lowest above highest, and HoldWithin then changes
  // nothing.
  int lowest = std::numeric_limits<int>::max(), highest = std::numeric_limits<int>::min();
  for (const auto& [key, row] : table) {
    lowest = std::min(lowest, key);
    highest = std::max(highest, key);
  }
  HoldWithin(number, lowest, highest, what);
}

// With less of them the hook wouldn't fly, no box would open, and nothing could be bought or won for ages.
void CheckMeans(PlayerData& player) {
  // The pairs hold references into the record, so what HoldWithin corrects through them is
  // corrected in the player, although the lists are const.
  const std::pair<int&, const char*> counts[] = {
      {player.LifetimeCasts, "number of casts"},
      {player.PowerCharges, "number of power charges"},
      {player.BankedTickets, "number of tickets"},
      {player.BankedDust, "amount of dust"},
      {player.CachedAdvancementLevelValueBonus, "bonus of the island level"}};
  for (const auto& [count, what] : counts) HoldWithin(count, 0, AnyNumber, what);
  const std::pair<double&, const char*> amounts[] = {
      {player.BankedGold, "gold"},
      {player.BankedOmniraPoints, "number of Omnira points"},
      {player.TechnologyPoints, "number of enchantment points"},
      {player.OwnedJingle, "amount of Jingle"},
      {player.ProgressiveStatLauncherDistance, "distance of the launcher"},
      {player.ProgressiveStatIncomeBonus, "bonus to income"},
      {player.ProgressiveStatTestSpeedBonus, "bonus in fights"},
      {player.AccumulatorItemValue, "value that combos add"},
      {player.AccumulatorTouchPower, "touch power that combos add"},
      {player.AccumulatorBuildSpeed, "build speed that combos add"}};
  for (const auto& [amount, what] : amounts) HoldWithin(amount, 0, AnyFactor, what);
  // The floor is what a new record starts with, not 0.
  HoldWithin(player.ProgressiveStatAttackPower, PlayerData().ProgressiveStatAttackPower, AnyFactor,
             "touch power");
  // A counter that the save doesn't have is left out, not created.
  if (double* points = player.SimpleDoubleCounters.Find(Counters::IslandPointsGainedThisPrestige))
    HoldWithin(*points, 0, AnyFactor, "number of island points");

  // What would come after ages only.
  constexpr float LongestRechargeSeconds = 3600;
  constexpr int MostCastsWithoutRerav = 30;
  player.PowerChargeGenerationCooldown =
      std::min(player.PowerChargeGenerationCooldown, LongestRechargeSeconds);
  // This only brings the number down: at 100 casts, a saved 5000 becomes 130, while 110 stays.
  // LifetimeCasts has to be held within its limits first, or a spoilt count would spoil this one
  // and the sum could overflow.
  player.NextForcedRerav = std::min(player.NextForcedRerav, player.LifetimeCasts + MostCastsWithoutRerav);
}

void CheckRanks(PlayerData& player) {
  // A rank whose technology isn't found has no limit to be held to, and stays in the record
  // unchanged.
  for (auto& [id, rank] : player.TechnologyRanks)
    if (const UpgradeTemplate* technology = Database::Get()->TechnologyTemplates.Get(id))
      HoldWithin(rank, 0, technology->TechnologyRankCount, "rank of " + technology->UpgradeName);
  // Goes over pointers because a list of the maps themselves would hold copies, and the
  // corrections would be lost with them.
  for (auto* ranks : {&player.DadozudazRanks, &player.DadozudazRecoveryRanks})
    for (auto& [id, rank] : *ranks) HoldWithin(rank, 0, AnyNumber, "rank of dadozudaz " + std::to_string(id));
}

// What a pet thinks of a food or a toy.
void CheckTastes(OrderedMap<std::string, AffinityLevel>& tastes) {
  for (auto& [item, taste] : tastes) {
    // A save may hold a number that is no AffinityLevel, so it is held within the limits as an int
    // and only then turned back.
    int level = int(taste);
    HoldWithin(level, 0, int(AffinityLevel::Perfect), "taste for " + item);
    taste = AffinityLevel(level);
  }
}

void CheckPet(const PetTemplate& pet, PetStatus& status) {
  // Levels count from 0, so a pet with 5 rows of level data has 0 to 4. Without any rows the
  // highest would be -1, and HoldWithin leaves the level alone.
  HoldWithin(status.ActiveLoveLevel, 0, int(pet.LevelDataList.size()) - 1, "level of " + pet.PetName);
  HoldWithin(status.PrimaryGeneratorCount, 0, AnyNumber, "droppers of " + pet.PetName);
  HoldWithin(status.SecondaryGeneratorCount, 0, AnyNumber, "droppers of " + pet.PetName);
  HoldWithin(status.PrimaryGeneratorPrestiges, 0, AnyNumber, "limit breaks of " + pet.PetName);
  HoldWithin(status.SecondaryGeneratorPrestiges, 0, AnyNumber, "limit breaks of " + pet.PetName);
  HoldWithin(status.TimesHatched, 0, AnyNumber, "eggs of " + pet.PetName);
  HoldWithin(status.CurrentGoalerIncrements, 0, AnyNumber, "goals of " + pet.PetName);
  CheckTastes(status.FoodAffinityLevels);
  CheckTastes(status.ToyAffinityLevels);
  // Only an outfit that was really worn is looked up, since FindOwned would log a warning for the
  // empty name too.
  if (!status.ActiveOutfit.empty() && !FindOwned(Database::Get()->OutfitLookup, status.ActiveOutfit))
    status.ActiveOutfit.clear();
}

// Furniture may have lost its last level. The levels of a group have numbers that follow each other.
void CheckFurniture(int group, FurnitureStatus& status) {
  const auto& buildings = Database::Get()->BuildingLookup;
  int& level = status.FurnitureDevelopmentLevel;
  HoldWithin(level, 0, AnyNumber, "level of furniture " + std::to_string(group));
  // It would catch up on all that it missed since then.
  status.FurnitureProcTimeRegister = std::max(status.FurnitureProcTimeRegister, 0.0);
  // Counts how many of the reached levels still have a building, from the group's own number
  // upwards. For group 100 at level 4 with buildings 100 to 102 it stops at 3, and the level
  // becomes 3. It ends at the first number that is missing, so even a huge saved level takes few
  // steps.
  int levels = 0;
  while (levels < level && buildings.Has(group + levels)) ++levels;
  // If the group's first building is gone, so is the whole group. Its level is then kept, not set
  // to 0.
  if (levels == level || !buildings.Has(group)) return;
  Log::Warning("Level " + std::to_string(level) + " of furniture " + std::to_string(group) +
               " is no longer part of the game");
  level = levels;
}

bool IsWreckGone(const std::string& name) {
  if (Database::Get()->GetWreckByName(name)) return false;
  Log::Warning("\"" + name + "\" is no longer part of the game");
  return true;
}

// Special nodes have no wreck.
bool IsNodeGone(const std::shared_ptr<ColumnOccupant>& node) {
  return !node->WreckName.empty() && IsWreckGone(node->WreckName);
}

void CheckNodes(std::vector<std::shared_ptr<ColumnOccupant>>& nodes) {
  constexpr int HighestLevel = 2;
  // Lost nodes go first, so that the levels are checked only for those that stay. The pointers in
  // the list must not be null.
  std::erase_if(nodes, IsNodeGone);
  for (const auto& node : nodes)
    for (int* level : {&node->RarityModifierLevel, &node->SizeModifierLevel, &node->SpeedLevel,
                       &node->ValueLevel, &node->HeavyLevel})
      HoldWithin(*level, 0, HighestLevel, "level of a wreck");
}

void CheckMaps(std::vector<std::shared_ptr<TreasureMap>>& maps) {
  // A map whose wreck is gone takes its nodes with it. The nodes of the others are checked one by
  // one.
  std::erase_if(maps, [](const auto& map) { return IsWreckGone(map->MapTypeName); });
  for (const auto& map : maps) CheckNodes(map->MapOccupants);
}

bool IsNoWaiter(const std::shared_ptr<WaiterDefinition>& waiter) {
  // Relies on CoinBox and Boss being the first and last kinds in the enum. A new kind outside of
  // these two would be removed from every save that is loaded.
  if (waiter->MyType >= WaiterType::CoinBox && waiter->MyType <= WaiterType::Boss) return false;
  Log::Warning("A sonar box of kind " + std::to_string(int(waiter->MyType)) +
               " is no longer part of the game");
  return true;
}

// A factor below 0 would make losses of gains.
bool IsNoBuff(const Buff& buff) {
  // Only tags that end in "Multi" are factors. A buff with another tag may have a value below 0
  // and stays.
  return buff.FilterTag.ends_with("Multi") && buff.FilterValue < 0;
}

void CheckCast(UnfinishedCast& cast) {
  CheckNodes(cast.Hooked);
  CheckNodes(cast.SonarBoxesBefore);
  for (const auto& [key, buff] : cast.BuffsBefore)
    if (IsNoBuff(*buff)) cast.BuffsBefore.Remove(key);
  std::erase_if(cast.WaitersBefore, IsNoWaiter);
  // Only the map is taken out; the unfinished cast itself goes on without it.
  if (cast.UsedUpMap && IsWreckGone(cast.UsedUpMap->MapTypeName)) cast.UsedUpMap.reset();
}

// Whatever a letter or a quest is about: about something gone, it could never be answered.
bool CanBeAnswered(const MessageBase& letter) {
  const Database& data = *Database::Get();
  const auto hasItem = [&](const std::optional<LootItemTemplate>& item) {
    // An item hint that was never filled in counts as gone, just like one whose name isn't found.
    return item && FindOwned(data.LootItemTemplates, item->DisplayName);
  };
  const auto isKnown = [&](const MessageDefiner& line) {
    if (line.DefinerType == DefinerType::Card)
      return FindOwned(data.UpgradeTemplates, line.StringHint) != nullptr;
    if (line.DefinerType == DefinerType::Delivery) return hasItem(line.ItemHint);
    // The other kinds of line name nothing that could be missing here, so they pass.
    if (line.DefinerType != DefinerType::PerformanceGoal) return true;
    return std::ranges::count(PerformanceGoal::All(), line.ObservationCategory, &PerformanceGoal::GoalType) >
           0;
  };
  // A letter without a pet passes this step. From here on the first thing that is missing decides,
  // and what comes after it is neither looked up nor logged.
  if (!letter.PetHint.empty() && !FindOwned(data.PetLookup, letter.PetHint)) return false;
  if (!std::ranges::all_of(letter.definers, isKnown)) return false;
  if (!letter.RewardDefinion) return true;
  const MessageRewardDefinition& reward = *letter.RewardDefinion;
  if (reward.RewardType == MessageRewardType::Card)
    return FindOwned(data.UpgradeTemplates, reward.MessageRewardStringHint) != nullptr;
  // Only rewards that are cards or items depend on a definition. All others can be given as they
  // are.
  return reward.RewardType != MessageRewardType::Item || hasItem(reward.MessageRewardItemHint);
}

}  // namespace

// Init runs this on the loaded record before LoadCaches, which adds up the droppers of all pets
// and so has to see the corrected counts. Things that can't work without their definition are
// removed, while numbers out of range are moved to the nearest limit.
void ThePlayer::TableSafetyCheck() {
  const Database& database = *Database::Get();
  HoldToTable(data.CurrentAdvancementLevel, database.AdvancementLevels, "island level");
  HoldToTable(data.LauncherQuality, database.LauncherRanks, "launcher rank");
  HoldWithin(data.HighestIslandDevelopmentPurchased, 0, AnyNumber, "island development");
  HoldWithin(data.CurrentAscensionIncomeMultiplier, 0, AnyFactor, "income of earlier lifetimes");
  HoldWithin(data.JingleIncomeMultiplier, 0, AnyFactor, "income of the season");
  CheckMeans(data);
  CheckRanks(data);
  for (const auto& [name, status] : data.PetStatuses) {
    // A pet that the game doesn't know keeps its status unchecked, apart from the visit time
    // below.
    if (const PetTemplate* pet = database.PetLookup.Get(name)) CheckPet(*pet, *status);
    // It hasn't left yet: it does so like any other, in the next frame.
    if (status->VisitTimeRemaining == 0) status->VisitTimeRemaining = 0.001f;
  }
  for (const std::string& favourite : {data.FavouritePet1, data.FavouritePet2, data.FavouritePet3})
    if (!favourite.empty()) FindOwned(database.PetLookup, favourite);  // it stays, and may come back
  for (const auto& [group, status] : data.FurnitureStatus) CheckFurniture(group, *status);
  for (const auto& [slot, focus] : data.FocusInventorySlots)
    if (focus) HoldWithin(focus->FocusQuality, 0, BestFocusQuality, "quality of a focus");
  CheckMaps(data.MapStack);
  if (data.UnfinishedCast) CheckCast(*data.UnfinishedCast);
  std::erase_if(data.WaiterDefinitions, IsNoWaiter);
  CheckNodes(data.SonarBoxes);
  // A gain below 0 becomes 0, so that paying it can't take anything away. It stays in the list,
  // and PayOut deals with names that are gone.
  for (const auto& gain : data.OwedGains) HoldWithin(gain->Amount, 0, AnyFactor, "gain");
  std::erase_if(data.ActiveMessages, [](const auto& letter) { return !CanBeAnswered(*letter); });
  // The active quest is held apart from the letters, so it needs the same test of its own.
  if (data.ActiveQuest && !CanBeAnswered(*data.ActiveQuest)) data.ActiveQuest.reset();
  for (const auto& [key, buff] : data.ActiveBuffs) {
    // The key decides: whatever identifier was saved inside the buff is replaced, so the two
    // agree.
    buff->BuffIdentifier = key;
    if (IsNoBuff(*buff)) data.ActiveBuffs.Remove(key);
  }
}

}  // namespace omnira
