/*
 * Builds definition stores from small sets of records and checks what they make of them: lookups,
 * derived recipes, weighted box charts, depth searches, outfits and error messages. SmallWorld
 * gives the minimum, a test adds the records it is about, and Open turns the set into a store that
 * belongs to a new scene object. The tests of wrong records go through WhatIsWrongWith, which
 * turns the exception from Init into text. The last test stops a step earlier and reads broken
 * JSON files without building a store.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>

#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Biomes.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "pets/records/OutfitDefinition.h"
#include "upgrades/records/SwitchboardDefinition.h"

namespace omnira {

using Texts = std::vector<std::string>;

// The helpers are static and keep nothing between calls, so a test may build several stores or
// fail to build them one after the other.
class DatabaseTest : public EngineFixture {
 protected:
  // The least that a store can be made of.
  static DataSets SmallWorld() {
    DataSets data;
    // Pirate stands before Home on purpose, against the order of depth and number. Tests also
    // reach for Wrecks[0] and expect Pirate there.
    data.Wrecks = {{.WreckID = 2, .WreckName = "Pirate", .StartDepth = 300, .IsProperWreck = true},
                   {.WreckID = 1, .WreckName = "Home", .IsProperWreck = true}};
    // Both pets name a wreck from the list above. A home that isn't among the wrecks makes Init
    // throw, so a test that replaces the wrecks must keep one called "Home".
    data.PetDefinitions = {{.PetName = "Gobble", .HomeWreckName = "Home"},
                           {.PetName = "Aurion", .HomeWreckName = "Home"}};
    return data;
  }
  static Database& Open(DataSets data) {
    // The scene object owns the store, so the reference stays usable after this function returns.
    Database& database = SceneObject::Create("Database").Add<Database>();
    database.Init(std::move(data));
    return database;
  }
  static std::string WhatIsWrongWith(DataSets data) {
    try {
      Open(std::move(data));
    } catch (const std::exception& error) {
      return error.what();
    }
    // Reached only when Init accepts the data. The comparison in the test then fails with a
    // readable difference.
    return "nothing";
  }
};

// Sets a rarity because a record without one is refused. The first identity tag is the item's home
// wreck.
LootItemTemplate Item(std::string name, Texts identityTags, int weight) {
  return {.Rarity = RarityClass::Common,
          .DisplayName = std::move(name),
          .SpawnWeight = weight,
          .IdentityTags = std::move(identityTags)};
}

DataSets Bathroom(DataSets data) {
  // The weight of 0 keeps the sponge out of box charts while recipes can still use it.
  data.LootItems = {Item("Soap", {"Home"}, 600), Item("Sponge", {"Home", "Bath"}, 0),
                    Item("Rum", {"Pirate"}, 40)};
  // Recipe 7 stands before recipe 3, and "Ghost" is not among the items. The store reports the
  // missing ingredient as an error and keeps the recipe with the two that it found.
  data.Combos = {{.ComboID = 7, .ComboName = "Clean Sailor", .RequiredItem1 = "Soap", .RequiredItem2 = "Rum"},
                 {.ComboID = 3,
                  .ComboName = "Bath Time",
                  .RequiredItem1 = "Soap",
                  .RequiredItem2 = "Sponge",
                  .RequiredItem3 = "Ghost"}};
  data.Pullables = {{.PullableName = "HomeBox", .ContainsTags = {"Home", "Pirate"}}};
  return data;
}

TEST_F(DatabaseTest, RecipesAreFoundByTheTagsOfWhatGoesIn) {
  ExpectError("Coulddny find Ghost");
  const Database& database = Open(Bathroom(SmallWorld()));

  EXPECT_EQ(database.GetComboByID(3).CompiledContents,
            (std::vector{&database.GetLootItemByName("Soap"), &database.GetLootItemByName("Sponge")}));
  // Returns the number of the first recipe for "Home" that the store made itself from three of one
  // item. 0 means that there was none.
  const auto firstTriple = [](const Database& store) {
    for (const auto& [number, combo] : store.GetPossibleRecipesForTag("Home"))
      if (combo->IsTriple) return number;
    return 0;
  };
  const int soaps = firstTriple(database);
  std::vector<std::pair<int, std::string>> recipes;
  // The tags are followed in the order given, and a recipe appears only once, at the first tag
  // that leads to it. Bath yields 3 and the triple of the sponge, Pirate yields 7 and the triple
  // of the rum, and only the triple of the soap is left for Home.
  for (const auto& [number, combo] : database.GetPossibleRecipesForTags(Texts{"Bath", "Pirate", "Home"}))
    recipes.emplace_back(number, combo->ComboName);
  EXPECT_EQ(recipes, (std::vector<std::pair<int, std::string>>{{3, "Bath Time"},
                                                               {soaps + 1, "3-Sponge"},
                                                               {7, "Clean Sailor"},
                                                               {soaps + 2, "3-Rum"},
                                                               {soaps, "3-Soap"}}));
  // Triples are found by tag, but the lookup by number knows only the recipes of the data.
  EXPECT_THROW(database.GetComboByID(soaps), KeyNotFound);

  // Numbers are never used again.
  Restart();
  ExpectError("Coulddny find Ghost");
  // Three items took three numbers, soaps to soaps + 2. The counter outlives the first store, so
  // the second one goes on at soaps + 3.
  EXPECT_EQ(firstTriple(Open(Bathroom(SmallWorld()))), soaps + 3);
}

TEST_F(DatabaseTest, ABoxHoldsEveryItemOfItsTagsByWeight) {
  ExpectError("Ghost");
  const Database& database = Open(Bathroom(SmallWorld()));
  std::vector<std::pair<int, std::string>> chart;
  for (const auto& [key, item] : database.GetPullableByName("HomeBox").LootChart.Entries())
    chart.emplace_back(key, item->DisplayName);
  // The keys are running sums of the weights: 600 for the soap, then 600 + 40 = 640 for the rum.
  // The sponge adds nothing and gets no entry.
  EXPECT_EQ(chart, (std::vector<std::pair<int, std::string>>{{600, "Soap"}, {640, "Rum"}}));
}

TEST_F(DatabaseTest, TablesKeepTheOrderOfTheDataAndWrecksGoDeeper) {
  DataSets data = SmallWorld();
  // A second "Pirate" at the same depth: the number must be unique, the name need not be, and the
  // lookup by name answers with the later record.
  data.Wrecks.push_back({.WreckID = 3, .WreckName = "Pirate", .StartDepth = 300});
  data.CheevoText = {{.ID = 5, .Tier = 1}, {.ID = 2, .Tier = 2}, {.ID = 5, .Tier = 3}};
  data.ExperienceLevels = {{.LevelNumber = 2, .RequiredExperience = 40},
                           {.LevelNumber = 1, .RequiredExperience = 10}};
  data.ExperienceBreakpoints = {{.BreakpointID = 1, .BreakpointRequiredNumber = 30}};
  const Database& database = Open(std::move(data));

  std::vector<int> wrecks, tiers;
  for (const auto& [id, wreck] : database.AugmentedWrecks) wrecks.push_back(id);
  EXPECT_EQ(wrecks, (std::vector{1, 2, 3}));
  EXPECT_EQ(database.GetWreckByName("Pirate")->BaseWreck->WreckID, 3);
  EXPECT_EQ(database.GetWreckByName("Nowhere"), nullptr);
  EXPECT_EQ(database.GetNextUnlockableWreckForDepth(299.5)->BaseWreck->WreckID, 2);
  // Only a wreck that begins deeper than the given depth counts, so both at 300 are already
  // behind.
  EXPECT_EQ(database.GetNextUnlockableWreckForDepth(300), nullptr);

  for (const auto& [id, cheevo] : database.CheevoLookup) tiers.push_back(cheevo->Tier);
  // The second cheevo 5 replaces the first but keeps its place in front of 2.
  EXPECT_EQ(tiers, (std::vector{3, 2}));

  EXPECT_EQ(database.GetLevelForExperienceValue(0), 1);
  // A level is reached only above its required experience: 40 still gives level 1, and 41 gives
  // level 2. Below the first requirement it is level 1 as well.
  EXPECT_EQ(database.GetLevelForExperienceValue(40), 1);
  EXPECT_EQ(database.GetLevelForExperienceValue(41), 2);
  EXPECT_EQ(database.GetNextBreakpointForExperienceOf(29).BreakpointID, 1);
  // A breakpoint is passed as soon as its number is reached, and behind the last one there is
  // nothing to return.
  EXPECT_THROW(database.GetNextBreakpointForExperienceOf(30), std::out_of_range);
}

TEST_F(DatabaseTest, WrecksAroundADepth) {
  DataSets data = SmallWorld();
  // The names may all be "Home", which also satisfies the pets, because this search goes by depth.
  data.Wrecks.clear();
  for (int id = 1; id <= LastBiomeID; ++id)
    data.Wrecks.push_back({.WreckID = id, .WreckName = "Home", .StartDepth = 100 * id});
  const Database& database = Open(std::move(data));
  // Wreck 1 begins at 100 m here, so there is nothing before it and it stands on both sides. At
  // exactly 100 the next one is already 2. From the start of the last wreck on there is no deeper
  // one, and the answer is wreck 20 twice.
  const struct {
    float Depth;
    int Before, After;
  } cases[] = {{0, 1, 1}, {50, 1, 1}, {100, 1, 2}, {250, 2, 3}, {2399, 23, 24}, {100 * LastBiomeID, 20, 20}};
  for (const auto& expected : cases) {
    const auto [before, after] = database.GetBeforeAndAfterWreckForDepth(expected.Depth);
    EXPECT_EQ(std::pair(before->WreckID, after->WreckID), std::pair(expected.Before, expected.After))
        << expected.Depth;
  }
}

TEST_F(DatabaseTest, EveryPetHasItsOutfits) {
  // The small world brings no outfits and no switchboard entries, so what is found here was added
  // by the store.
  const Database& database = Open(SmallWorld());
  const auto outfitsOf = [&](const char* pet) {
    Texts names;
    for (const OutfitDefinition* outfit : database.GetOutfitsForPet(database.GetPetByName(pet)))
      names.push_back(outfit->OutfitName);
    return names;
  };
  EXPECT_EQ(outfitsOf("Gobble"), (Texts{"Gobble Classic", "Gobble Excel", "Gobble Hoho"}));
  EXPECT_EQ(outfitsOf("Aurion"), (Texts{"Aurion Classic"}));
  EXPECT_EQ(database.OutfitLookup.At("Gobble Hoho")->PetBuddyRigName, "GobbleHoho");
  EXPECT_EQ(database.SwitchboardTemplates.At(8)->MyOptions.at(3).OptionDisplayName, "Never");
}

TEST_F(DatabaseTest, AWrongRecordIsNamedInOneLine) {
  DataSets twice = SmallWorld();
  // A repeated wreck number is an error, unlike a repeated cheevo number, which replaces the
  // earlier record.
  twice.Wrecks.push_back({.WreckID = 2, .WreckName = "Ice"});
  EXPECT_EQ(WhatIsWrongWith(twice), "Wrecks \"2\": a second entry \"2\"");

  DataSets noBox = SmallWorld();
  noBox.Wrecks[0].AllPullables = {"PirateBux"};
  EXPECT_EQ(WhatIsWrongWith(noBox), "Wrecks \"Pirate\": AllPullables: no box \"PirateBux\"");

  DataSets noNumber = SmallWorld();
  noNumber.ResearchDefinitions = {
      {.UpgradeName = "Telescopes", .Rank1Cost = "10k", .Rank1Text = "See further"}};
  EXPECT_EQ(WhatIsWrongWith(noNumber),
            "ResearchDefinitions \"Telescopes\": Rank1Cost: a number expected, not \"10k\"");

  DataSets noRarity = SmallWorld();
  noRarity.LootItems = {{.DisplayName = "Soap"}};
  EXPECT_EQ(WhatIsWrongWith(noRarity), "LootItems \"Soap\": Rarity: 1 to 5 expected");

  DataSets noTags = SmallWorld();
  // The first identity tag serves as the home, so an empty list leaves the item without one.
  noTags.LootItems = {Item("Soap", {}, 1)};
  EXPECT_EQ(WhatIsWrongWith(noTags), "LootItems \"Soap\": IdentityTags: a home wreck expected");

  DataSets homeless = SmallWorld();
  homeless.PetDefinitions[0].HomeWreckName = "Hoome";
  EXPECT_EQ(WhatIsWrongWith(homeless), "PetDefinitions \"Gobble\": HomeWreckName: no wreck \"Hoome\"");
}

TEST_F(DatabaseTest, AFileThatCannotBeReadIsNamedInOneLine) {
  // A copy of the real definitions, so that single files can be broken while the rest stays
  // readable.
  const std::string folder = (Folder / "definitions").string();
  std::filesystem::copy(Folders::Data() + "/definitions", folder, std::filesystem::copy_options::recursive);
  const auto whatIsWrong = [&] {
    try {
      DataSets::Read(folder);
    } catch (const std::exception& error) {
      return std::string(error.what());
    }
    return std::string("nothing");
  };
  // The temporary stream is closed at the end of the statement, so the file is complete before it
  // is read. The index in the message counts from 0: [1] is the second record.
  std::ofstream(folder + "/pets/Gobble.json")
      << R"([{"PetName": "Gobble"}, {"Mod1Text": "More", "Mod1Value": "x"}])";
  EXPECT_EQ(whatIsWrong(), "pets/Gobble[1].Mod1Value: a number expected, not \"x\"");
  // The pet file is still broken at this point. The message names Wrecks, because that table is
  // read first and the first error ends the reading.
  std::ofstream(folder + "/Wrecks.json") << R"([{"WreckID": 1}, {"WreckID": 2, "StartDepth": [300]}])";
  EXPECT_EQ(whatIsWrong(), "Wrecks[1].StartDepth: a single value expected");
}

}  // namespace omnira
