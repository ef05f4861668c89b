/*
 * Looks up and filters the game's definitions. Lookups that return a reference need a key that
 * exists, while those that return a pointer give null when nothing matches. Most list queries go
 * through AllOf and so keep the table's order. Several answers also depend on the player, above
 * all on the headwreck, which comes from the launcher's distance and feeds the potion list and the
 * box rolls.
 */
#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <stdexcept>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/FragmentCollectionTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "focus/records/FocusItem.h"
#include "foundation/Biomes.h"
#include "foundation/Collections.h"
#include "foundation/Rolls.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/ExperienceLevel.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

namespace {

// The test gets the definition itself, not the pointer, so a table must not hold null entries. The
// result is a new vector of the table's own pointers.
template <class Table, class Test>
auto AllOf(const Table& table, Test test) {
  std::vector<typename Table::mapped_type> found;
  for (const auto& [key, definition] : table)
    if (test(*definition)) found.push_back(definition);
  return found;
}

// First means first in iteration order. Callers that want the nearest or the next definition rely
// on the table being sorted that way.
template <class Table, class Test>
typename Table::mapped_type FirstOf(const Table& table, Test test) {
  for (const auto& [key, definition] : table)
    if (test(*definition)) return definition;
  return nullptr;
}

}  // namespace

const LootItemTemplate& Database::GetLootItemByName(std::string_view displayName) const {
  return *LootItemTemplates.At(displayName);
}

const AugmentedPullableTemplate& Database::GetPullableByName(std::string_view pullableName) const {
  return *AugmentedPullables.At(pullableName);
}

const JobTemplate& Database::GetJobByName(std::string_view jobFriendlyName) const {
  return *JobLookup.At(jobFriendlyName);
}

const UpgradeTemplate& Database::GetUpgradeByName(std::string_view upgradeName) const {
  return *UpgradeTemplates.At(upgradeName);
}

const OmniraCardTemplate& Database::GetOmniraCardByName(std::string_view cardName) const {
  return *OmniraCardLookup.At(cardName);
}

const AdvancementLevelTemplate& Database::GetAdvancementLevelByIndex(int islandLevel) const {
  return *AdvancementLevels.At(islandLevel);
}

const AugmentedWreckTemplate& Database::GetWreckByIndex(int wreckID) const {
  return *AugmentedWrecks.At(wreckID);
}

const AugmentedWreckTemplate* Database::GetWreckByName(std::string_view wreckName) const {
  return wrecksByName_.Get(wreckName);
}

const PetTemplate& Database::GetPetByName(std::string_view petName) const {
  // Logged before the lookup, so that the missing name is on record whatever At does with it.
  if (!PetLookup.Has(petName))
    Log::Error("Ain no pet like a >" + std::string(petName) + "< pet! No seriouisly, theres no pet");
  return *PetLookup.At(petName);
}

const BuildingTemplate* Database::GetBuildingByName(std::string_view buildingName) const {
  // Goes through the whole table because it compares the BuildingName field and not the table's
  // key.
  return FirstOf(BuildingLookup, [&](const auto& building) { return building.BuildingName == buildingName; });
}

const CatalogTreeItemDefinition* Database::GetCatalogTreeItemForFurniture(
    std::string_view furnitureName) const {
  // The result points at the item inside its catalogue's list, so it holds only as long as that
  // list is left unchanged.
  for (const auto& [catalog, items] : CatalogTreeLookup)
    for (const CatalogTreeItemDefinition& item : items)
      if (item.FurnitureName == furnitureName) return &item;
  return nullptr;
}

const ComboTemplate& Database::GetComboByID(int comboID) const {
  return *BasicComboLookup.At(comboID);
}

const Database::Recipes& Database::GetPossibleRecipesForTag(std::string_view tag) const {
  return combosForTag_.At(tag);
}

Database::Recipes Database::GetPossibleRecipesForTags(std::span<const std::string> tags) const {
  // Keyed by the combo's number, so a combo that two of the tags share is held once.
  Recipes recipes;
  for (const std::string& tag : tags)
    for (const auto& [number, combo] : GetPossibleRecipesForTag(tag)) recipes.Set(number, combo);
  return recipes;
}

std::vector<const LootItemTemplate*> Database::GetLootItemsWithIdentityTag(std::string_view tag) const {
  return AllOf(LootItemTemplates, [&](const auto& item) { return item.HasIdentityTag(tag); });
}

std::vector<const LootItemTemplate*> Database::GetToys(bool includeAdvanced) const {
  return AllOf(LootItemTemplates, [&](const auto& item) {
    return item.HasBehaviour("Toy") && (includeAdvanced || !item.IsAdvancedToy());
  });
}

std::vector<const LootItemTemplate*> Database::GetFood(bool includeAdvanced) const {
  return AllOf(LootItemTemplates, [&](const auto& item) {
    return item.HasBehaviour("Food") && (includeAdvanced || !item.IsAdvancedFood());
  });
}

std::vector<const LootItemTemplate*> Database::GetEligibleEggsForDepth(float depth) const {
  return AllOf(LootItemTemplates, [&](const auto& item) {
    if (!item.HasIdentityTag("Egg") || item.HasIdentityTag("Rara")) return false;
    // An egg's first identity tag names its home wreck. Eggs whose first tag is no wreck are
    // dropped, and one whose wreck starts exactly at this depth is let in.
    const AugmentedWreckTemplate* home = GetWreckByName(item.IdentityTags.front());
    return home && float(home->BaseWreck->StartDepth) <= depth;
  });
}

std::vector<const FragmentCollectionTemplate*> Database::GetFragmentsForIslandLevel(int islandLevel) const {
  Log::Info("total count is " + std::to_string(FragmentCollectionTemplates.Size()));
  return AllOf(FragmentCollectionTemplates, [&](const auto& collection) {
    // Both ends count: a collection for levels 3 to 5 is offered at 3 and at 5, but not at 6.
    return collection.MinimumIslandLevel <= islandLevel && islandLevel <= collection.MaximumIslandLevel;
  });
}

std::vector<const PetFetchMissionTemplate*> Database::GetMissionsUpToHeadwreck(int islandLevel) const {
  return AllOf(PetFetchMissionLookup,
               [&](const auto& mission) { return mission.WreckRequirement <= islandLevel; });
}

std::vector<const FightbarIntermediateTemplate*> Database::GetIntermediatesForLevel(int islandLevel) const {
  return AllOf(FightbarLookup, [&](const auto& present) { return present.TargetAL == islandLevel; });
}

std::vector<const FocusMod*> Database::GetFocusModsStartWithThisName(std::string_view start) const {
  return AllOf(FocusModLookup, [&](const auto& mod) { return mod.ModName.starts_with(start); });
}

std::vector<const OutfitDefinition*> Database::GetOutfitsForPet(const PetTemplate& pet) const {
  // The added space keeps a pet from getting the outfits of another whose longer name begins the
  // same way. It relies on InitOutfits putting a space after the pet's name.
  return AllOf(OutfitLookup,
               [&](const auto& outfit) { return outfit.OutfitName.starts_with(pet.PetName + " "); });
}

std::vector<const UpgradeTemplate*> Database::GetBottomXUnclaimedAndUnlockedUpgrades(int count,
                                                                                     CardType type) const {
  const ThePlayer& player = *ThePlayer::Get();
  // A card must be of the asked type, discovered and not yet fully claimed. Rara cards that are
  // owned but in recovery are left out as well.
  auto cards = AllOf(UpgradeTemplates, [&](const auto& card) {
    return card.UpgradeCardType == type && player.HasDiscoveredUpgrade(card) &&
           !player.HasFullyClaimedUpgrade(card) &&
           !(type == CardType::Rara && player.GetUpgradeStatusFor(card) == UpgradeStatus::OwnedButInRecovery);
  });
  // The cut keeps the front of the list, so "bottom" means earliest in UpgradeTemplates. With
  // fewer matches than asked for, all of them are returned.
  if (cards.size() > static_cast<std::size_t>(count)) cards.resize(count);
  return cards;
}

std::vector<std::string> Database::GetValidCatalogNames() const {
  std::vector<std::string> names;
  // The element number goes up for each catalogue, available or not, because it stands for the
  // catalogue's place in the lookup. Counting only the available ones would check the wrong
  // elements.
  for (int element = 1; const auto& [catalog, items] : CatalogTreeLookup)
    if (ThePlayer::Get()->GetIslandElementAvailable(element++)) names.push_back(catalog);
  return names;
}

// Finds the deepest wreck that starts short of the launcher's distance, leaving out phantom
// wrecks. With properOnly, improper wrecks are left out too and the best biome pulled may raise
// the result.
const WreckTemplate& Database::GetLauncherBasedHeadwreck(bool properOnly) const {
  const float distance = LastingLauncherDistance();
  const WreckTemplate* head = nullptr;
  for (const auto& [id, wreck] : WreckTemplates) {
    if (wreck->IsPhantomWreck || (properOnly && !wreck->IsProperWreck)) continue;
    // The comparison is strict: a wreck that starts at exactly the launcher's distance isn't
    // reached yet. No order of the table is assumed, since the deepest so far is carried along.
    if (float(wreck->StartDepth) < distance && (!head || wreck->StartDepth > head->StartDepth)) head = wreck;
  }
  // With a distance too short for any wreck, the answer falls back to wreck 1, so that there is
  // always a headwreck.
  if (!head) head = WreckTemplates.At(1);
  if (!properOnly) return *head;
  const int best = ThePlayer::Get()->GetSimpleStat(Counters::BestBiomePulledThisOmnira);
  // The stat can only raise the answer: with a head of 4, a best of 6 gives wreck 6, while a best
  // of 3 leaves 4.
  return best > head->WreckID ? *WreckTemplates.At(best) : *head;
}

std::vector<const WreckTemplate*> Database::GetAllWrecksToHeadwreck() const {
  const float distance = LastingLauncherDistance();
  // Uses the launcher's distance alone. The list can therefore stop short of the wreck that
  // GetLauncherBasedHeadwreck(true) returns when the best biome pulled lies further on.
  return AllOf(WreckTemplates, [&](const auto& wreck) {
    return wreck.IsProperWreck && !wreck.IsPhantomWreck && float(wreck.StartDepth) < distance;
  });
}

const AugmentedWreckTemplate* Database::GetNextUnlockableWreckForDepth(double distance) const {
  // Takes the first deeper wreck in table order, which is the nearest one only while
  // AugmentedWrecks runs from shallow to deep.
  return FirstOf(AugmentedWrecks, [&](const auto& wreck) { return wreck.BaseWreck->StartDepth > distance; });
}

std::pair<const WreckTemplate*, const WreckTemplate*> Database::GetBeforeAndAfterWreckForDepth(
    float depth) const {
  constexpr int FirstWreck = 1;
  const auto wreck = [this](int id) { return WreckTemplates.At(id); };
  if (depth == 0) return {wreck(FirstWreck), wreck(FirstWreck)};
  // Finds the first wreck that starts beyond the depth and pairs it with the one before. If wreck
  // 2 starts at 50 and wreck 3 at 120, a depth of 80 gives 2 and 3. The max keeps a depth short of
  // wreck 1 from asking for wreck 0. Every id in the range must have a template.
  for (int id = FirstWreck; id <= LastBiomeID; ++id)
    if (float(wreck(id)->StartDepth) > depth) return {wreck(std::max(id - 1, FirstWreck)), wreck(id)};
  // Beyond the last start there is no next wreck, so both halves are the last proper one.
  return {wreck(LastProperBiomeID), wreck(LastProperBiomeID)};
}

int Database::GetLevelForExperienceValue(int experience) const {
  int reached = 1;
  for (const auto& [number, level] : ExperienceLevelLookup) {
    // Stopping here needs levels in rising order of experience. The requirement has to be
    // exceeded: if level 2 asks for 100, then 100 still gives level 1 and 101 gives level 2.
    if (level->RequiredExperience >= experience) break;
    reached = number;
  }
  return reached;
}

const ExperienceBreakpoint& Database::GetNextBreakpointForExperienceOf(int experience) const {
  // A value that equals a breakpoint has already passed it, so the one after is returned. This too
  // relies on the table's rising order.
  const auto* next = FirstOf(ExperienceBreakpointLookup, [&](const auto& breakpoint) {
    return breakpoint.BreakpointRequiredNumber > experience;
  });
  if (!next) throw std::out_of_range("Outta Breakpoints");
  return *next;
}

std::vector<const PotionTemplate*> Database::GetValidPotions() const {
  const int headwreck = GetLauncherBasedHeadwreck(true).WreckID;
  // Rolled once for the whole list, so all potions are measured against the same variance. The
  // weights 69, 20 and 11 add up to 100, and the rare 20 lets in potions meant for far-off wrecks.
  const int allowedVariance = Helpers::QuickRatioChart<int>({{69, 1}, {20, 2}, {11, 20}});
  const bool allowLegendary =
      BattlefieldFilter::Get()->SimpleFilter(FilterRequest::LegendaryPotionsEnabled, 0) != 0;
  std::vector<const PotionTemplate*> potions;
  for (const auto& [name, potion] : PotionTemplateLookup) {
    // With headwreck 8 and a variance of 2, an ideal point of 6 fits and one of 5 doesn't. An
    // ideal point of -1 skips the distance test.
    const bool fits =
        potion->WreckIdealPoint == -1 || std::abs(headwreck - potion->WreckIdealPoint) <= allowedVariance;
    // The headwreck must lie past StartAtWreck: a potion with 4 is first offered at headwreck 5.
    if (!fits || potion->StartAtWreck >= headwreck || (potion->IsLegendary && !allowLegendary)) continue;
    // Those that are there from the start come twice as often.
    potions.insert(potions.end(), potion->StartAtWreck == 0 ? 2 : 1, potion);
  }
  return potions;
}

const PetGoalerDefinition& Database::GetRandomGoalerForTier(int tier) const {
  // The lower bound counts and the upper one doesn't, so ranges such as 1 to 3 and 3 to 5 meet
  // without sharing tier 3. At least one goaler has to cover the tier, since the pick is
  // dereferenced.
  return *GetRandom(AllOf(PetGoalerLookup, [&](const auto& goaler) {
    return goaler.MinTierRoll <= tier && tier < goaler.MaxTierRoll;
  }));
}

const LootItemTemplate* Database::GetValidFocusForLevel() const {
  // Found a few levels before the idol has a socket for them.
  constexpr struct {
    int FromIslandLevel;
    std::string_view Slot;
  } slots[] = {{8, "Heart"}, {7, "Action"}, {14, "Soul"}, {20, "Mind"}};
  const int islandLevel = ThePlayer::Get()->data.CurrentAdvancementLevel;
  std::vector<std::string> names;
  // Each row is tested by itself, so the rows need no order. Level 7 gives the three Action names,
  // level 8 adds the three for Heart, and below 7 the list stays empty and the result is null.
  // Each name built here must exist as a loot item.
  for (const auto& slot : slots)
    if (islandLevel >= slot.FromIslandLevel)
      for (const char* variety : {" Charm", " Crystal", " Rune"})
        names.push_back("Unidentified " + std::string(slot.Slot) + variety);
  return names.empty() ? nullptr : &GetLootItemByName(GetRandom(names));
}

double Database::RollItemsForHeadwreckAndGetValue(int amount, bool persistentOnly) const {
  const AugmentedWreckTemplate& wreck = GetWreckByIndex(GetLauncherBasedHeadwreck(true).WreckID);
  double value = 0;
  // A roll that yields no box adds nothing and isn't repeated. The sum is random, so two calls
  // with the same arguments can differ.
  for (int i = 0; i < amount; ++i)
    if (const AugmentedPullableTemplate* box = wreck.RollPrimaryPullable(-1, false))
      value += BattlefieldFilter::Get()->AdvancedFilterSingleValue(
          box->RollLootItem(), LootItemSource::FromBox, persistentOnly, false, -1);
  return value;
}

}  // namespace omnira
