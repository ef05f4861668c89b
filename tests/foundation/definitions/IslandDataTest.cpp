/*
 * Checks the real data of the island: pets, their goals and teams, furniture with its catalogues,
 * and the counters that requirements name. The tests walk through the tables of the store and
 * compare them with each other or with lists of names written down here. Several of them first
 * collect a set or a count in one pass and use it in a later loop, so the order of the loops
 * matters. A message after an expectation names the record at fault, because one loop covers many.
 */
#include <algorithm>
#include <map>
#include <set>

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/DataTest.h"
#include "foundation/definitions/PotionTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {

using IslandDataTest = DataTest;

TEST_F(IslandDataTest, PetsLiveSomewhereAndMakeSomething) {
  // CountIf returns a number, and any number above 0 passes as true: one pet for each biome is
  // enough.
  for (const Biome& biome : Biomes)
    EXPECT_TRUE(
        CountIf(Data.PetLookup, [&](const PetTemplate& pet) { return pet.HomeWreckName == biome.Name; }))
        << "no pet of " << biome.Name;
  std::set<std::string> firstItems;
  for (const auto& [name, pet] : Data.PetLookup) {
    // insert reports false in second when the item is already there, so two pets with the same
    // first item are noticed at the second one.
    EXPECT_TRUE(firstItems.insert(pet->GeneratorFirstItem).second) << name << " shares its trinkets";
    // The first identity tag of an item is its home, and all four items of a pet must come from
    // the wreck where the pet lives.
    for (const std::string& item : {pet->GeneratorFirstItem, pet->GeneratorSecondItem,
                                    pet->ExcelGeneratorFirstItem, pet->ExcelGeneratorSecondItem})
      EXPECT_EQ(Data.GetLootItemByName(item).IdentityTags.front(), pet->HomeWreckName)
          << name << ": " << item;

    // Levels count from 0, so 41 entries reach up to level 40.
    ASSERT_GE(pet->LevelDataList.size(), 41) << name;
    for (std::size_t level = 0; level < pet->LevelDataList.size(); ++level) {
      const PetLevelData& data = pet->LevelDataList[level];
      // The position in the list must equal the level, so that a level can serve as an index.
      EXPECT_EQ(data.Level, static_cast<int>(level)) << name;
      EXPECT_EQ(data.LevelMods.size(), 2) << name << ", level " << level;
      // Level 0 has no predecessor, and level - 1 would wrap around in the unsigned type.
      if (level > 0)
        EXPECT_GT(data.LoveRequired, pet->LevelDataList[level - 1].LoveRequired)
            << name << ", level " << level;
    }
  }
  // Holds in both directions: a first item must be eligible, and an eligible item must be the
  // first item of some pet. It needs the set that the loop above has filled.
  for (const auto& [name, item] : Data.LootItemTemplates)
    EXPECT_EQ(item->EligibleForTrinket, firstItems.contains(name)) << name;
  for (const char* name : {"Egghog", "Bluesky", "Cattenball", "Ancient", "Wisp", "Gobble", "Wriggle",
                           "Atlante", "Gaze", "Hardhat", "Aurion", "Pokey", "Muffle", "Maglev", "Macool"})
    EXPECT_TRUE(Data.PetLookup.Has(name)) << name;
}

// A pet that goes home takes every buff along whose identifier contains its name.
TEST_F(IslandDataTest, NoBuffIsNamedLikeAPet) {
  // The fixed names are joined by those of potions, jobs and pets, since the check has to cover
  // all of these together.
  std::set<std::string> names{"Party!",         "PartyMulti",     "Wired",           "Perfect Fever",
                              "TrailCollector", "HeartFocus",     "MapMod",          "Ticket Fever",
                              "Bubble Frenzy",  "Limit Fever",    "Hatch Fever",     "Workout Mix",
                              "VictoryRush",    "GoldenReminder", "MasterChestValue"};
  for (const auto& [name, potion] : Data.PotionTemplateLookup) names.insert(name);
  for (const auto& [name, job] : Data.JobLookup) names.insert(name);
  for (const auto& [name, pet] : Data.PetLookup) names.insert(name);
  // The pet's own name is allowed, any longer name around it is not: for a pet "Wisp", a potion
  // called "Wisp Tea" would fail. As pets are in the set too, no pet's name may be part of
  // another's.
  for (const auto& [pet, definition] : Data.PetLookup)
    for (const std::string& name : names)
      EXPECT_TRUE(name == pet || name.find(pet) == name.npos) << pet << " in " << name;
}

TEST_F(IslandDataTest, APetFindsAGoalAtEveryLevel) {
  constexpr int HighestGoalLevel = 198;
  for (int level = 1; level <= HighestGoalLevel; ++level)
    EXPECT_TRUE(CountIf(Data.PetGoalerLookup, [&](const PetGoalerDefinition& goal) {
      // The upper end is exclusive: a goal from 1 to 5 serves levels 1 to 4.
      return goal.MinTierRoll <= level && level < goal.MaxTierRoll;
    })) << level;
  for (const auto& [name, goal] : Data.PetGoalerLookup) {
    // The highest level that such a goal can serve is MaxTierRoll - 1, and there must be a
    // requirement for each level up to it: with a maximum of 5, at least 4. The cast keeps the
    // comparison signed.
    EXPECT_GE(static_cast<int>(goal->GoalerRequirements.size()), goal->MaxTierRoll - 1) << name;
    for (const double value : goal->GoalerRequirements) {
      // Requirements are stored as floating point numbers, even where they stand for the number of
      // a record.
      const int id = RoundToInt(value);
      // This name also begins with "Special-", so it has to be tested before the general prefix.
      // Its values are recipes, while those of the other special goals are wrecks. Goals on
      // ordinary counters are not looked up.
      if (goal->StatToCheck == "Special-ComboGained")
        EXPECT_TRUE(Data.BasicComboLookup.Has(id)) << name << ": " << id;
      else if (goal->StatToCheck.starts_with("Special-") ||
               goal->StatToCheck == "LIFETIME-LastMilestoneWreck")
        EXPECT_TRUE(Data.WreckTemplates.Has(id)) << name << ": " << id;
    }
  }
  for (const char* name : {"BestSingleValue", "TouchPowerOverX", "BuyLimitBreak", "ReachBiome"})
    EXPECT_TRUE(Data.PetGoalerLookup.Has(name)) << name;
}

TEST_F(IslandDataTest, TeamsHaveThreeOrFourMembers) {
  EXPECT_TRUE(Data.PetTeamLookup.Has(1));
  for (const auto& [id, team] : Data.PetTeamLookup) {
    const auto members = team->GetMembers();
    EXPECT_GE(members.size(), 3) << team->TeamName;
    // A set drops repeated members, so equal sizes mean that no pet is named twice in a team.
    EXPECT_EQ((std::set(members.begin(), members.end()).size()), members.size()) << team->TeamName;
  }
}

TEST_F(IslandDataTest, FurnitureActsBeforeTheRunThatBuiltItEnds) {
  // 25 * 60 = 1500 seconds, so furniture must act within 750.
  constexpr int UsualRunSeconds = 25 * 60;  // from the third run on; no furniture outlasts a run
  for (const auto& [id, building] : Data.BuildingLookup)
    if (id == building->FurnitureGroupID && !building->BuildingActiveBehaviour.empty())
      EXPECT_LE(building->BuildingActiveTime, UsualRunSeconds / 2) << building->BuildingName;
}

TEST_F(IslandDataTest, FurnitureIsNumberedLevelByLevel) {
  // The empty name stands for furniture that does nothing by itself.
  const std::set<std::string> behaviours{"",
                                         "GoldGatherer",
                                         "SodaDropper",
                                         "MapDropper",
                                         "PetEggDropper",
                                         "WorkoutDropper",
                                         "InvitationDropper",
                                         "FoodDropper",
                                         "ToyDropper",
                                         "ItemCollectionDropper"};
  // Collects the groups that a catalogue offers. It has to be complete before the second half
  // checks each building against it.
  std::set<int> offered;
  for (const auto& [catalog, items] : Data.CatalogTreeLookup)
    for (const CatalogTreeItemDefinition& item : items) {
      const BuildingTemplate* building = Data.GetBuildingByName(item.FurnitureName);
      // An unknown name gives a null pointer, so the test must stop here before the building is
      // used.
      ASSERT_TRUE(building) << item.FurnitureName;
      // A catalogue sells the first level, whose number is also the number of its group.
      EXPECT_EQ(building->BuildingID, building->FurnitureGroupID) << item.FurnitureName;
      for (const std::string& before : item.Dependents) EXPECT_TRUE(Data.GetBuildingByName(before)) << before;
      offered.insert(building->FurnitureGroupID);
    }

  // Counts the levels seen for each group. A new group starts at 0, so group 10 must show the
  // numbers 10, 11, 12 in this order. Afterwards the count is also the distance from the group's
  // number to the first free one.
  std::map<int, int> levels;
  for (const auto& [id, building] : Data.BuildingLookup) {
    const int group = building->FurnitureGroupID;
    EXPECT_TRUE(offered.contains(group)) << building->BuildingName << " is in no catalogue";
    // The increment inside the expectation is what moves the count on. It happens once for each
    // building, as the macro evaluates its arguments a single time.
    EXPECT_EQ(id, group + levels[group]++) << building->BuildingName;
    // -1 marks a building that doesn't grow out of another, which must be true of the first level
    // and of no later one.
    EXPECT_EQ(building->UpgradesFrom == -1, id == group) << building->BuildingName;
    EXPECT_EQ(building->BuildingGroupName, Data.BuildingLookup.At(group)->BuildingGroupName)
        << building->BuildingName;
    EXPECT_TRUE(behaviours.contains(building->BuildingActiveBehaviour)) << building->BuildingName;
    // Furniture with a behaviour needs a time above 0; without a behaviour the time doesn't
    // matter.
    EXPECT_TRUE(building->BuildingActiveBehaviour.empty() || building->BuildingActiveTime > 0)
        << building->BuildingName;
  }
  // Beyond the last level there is nothing, not another group.
  for (const auto& [group, count] : levels) EXPECT_FALSE(Data.BuildingLookup.Has(group + count)) << group;
}

TEST_F(IslandDataTest, WhatIsCountedIsACounter) {
  // The names stand without the prefix "LIFETIME-", which is cut off before the lookup. A new
  // whole-numbered counter that the data reads must be added here.
  const std::set<std::string> ints{"BestIslandLevelReached",
                                   "BestPetLevel",
                                   "BestPetsOnIsland",
                                   "BlessingSeeked",
                                   "BossChestsFound",
                                   "BoxTouches",
                                   "BoxesOpened",
                                   "BubblesPopped",
                                   "CandyBoxesOpened",
                                   "CatalogsFound",
                                   "CatapultDistanceReached",
                                   "CheevsClaimed",
                                   "CoffeeBeansCollected",
                                   "DoublePrizesGets",
                                   "EggsHatched",
                                   "ExcelPetCount",
                                   "GeneratorsBuilt",
                                   "GoldenMapPulls",
                                   "ItemsCollected",
                                   "LTC",
                                   "LastMilestoneWreck",
                                   "MapsFound",
                                   "OmnirasPerformed",
                                   "PerfectLaunchCount",
                                   "PetFeedActions",
                                   "PetLimitBreaks",
                                   "PetMissionsCompleted",
                                   "PetPlayActions",
                                   "PetTeamsDiscovered",
                                   "PetVisits",
                                   "RaraPulls",
                                   "TotalPetLevels",
                                   "TriplePrizesGets",
                                   "UltraPrizesGets"};
  // The type decides which list is searched, so a record that reads GoldEarned as "Int" fails
  // although the name is known.
  const std::set<std::string> doubles{"BestBuildSpeed",  "BestEffectiveBuildSpeed", "BestLauncherSpeed",
                                      "BestSingleValue", "BestTouchPower",          "GoldEarned",
                                      "MostGoldInBank"};
  const auto expectCounter = [&](const std::string& type, const std::string& name,
                                 const std::string& reader) {
    constexpr std::string_view lifetime = "LIFETIME-";
    // Other types are not read as counters and are let through.
    if (type != "Int" && type != "Double") return;
    // Special statistics have no entry in the lists. Their values are compared with recipes and
    // wrecks in the test of the goals.
    if (name.starts_with("Special-")) return;
    // The prefix is tested first because substr throws when the name is shorter than the part to
    // cut off.
    EXPECT_TRUE(name.starts_with(lifetime) &&
                (type == "Int" ? ints : doubles).contains(name.substr(lifetime.size())))
        << reader << " reads the " << type << " " << name;
  };
  // Furniture, cheevos and pet goals all name counters as text, so a misspelt one would otherwise
  // show only when it is read.
  for (const auto& [id, building] : Data.BuildingLookup)
    for (const BuildingBuildRequirement& requirement : building->BuildingPrereqs)
      expectCounter(requirement.StatDataType, requirement.PrereqStat, building->BuildingName);
  for (const auto& [id, cheevo] : Data.CheevoLookup)
    expectCounter(cheevo->StatType, cheevo->StatToCheck, cheevo->DescriptionText);
  for (const auto& [name, goal] : Data.PetGoalerLookup)
    expectCounter(goal->DataType, goal->StatToCheck, name);
}

}  // namespace omnira
