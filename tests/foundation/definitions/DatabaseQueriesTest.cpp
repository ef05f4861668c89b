/*
 * Checks the answers of the definition store that depend on the state of a player: wrecks in
 * reach, potions, cards, focuses, box contents and furniture. A test first completes its small set
 * of data and hands it to Begin, since the store is built from it there. After that it changes
 * only the player's side, such as counters, card statuses or the advancement level, and compares
 * what the store or a status record answers.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "cast/records/AugmentedPullableTemplate.h"
#include "foundation/definitions/Database.h"
#include "pets/records/FurnitureStatus.h"
#include "state/PlayerFixture.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

using Texts = std::vector<std::string>;

// What the store answers depends on how far the player has come.
class DatabaseQueriesTest : public PlayerFixture {
 protected:
  // The launcher throws 500 m.
  static DataSets World() {
    DataSets data = SmallWorld();
    // This replaces the wrecks of the small world. Pirate, Coin and Game begin above the 500 m of
    // the launcher, and Ice begins exactly at 500, which the tests below expect to be out of
    // reach.
    data.Wrecks = {{.WreckID = 1, .WreckName = "Home", .IsProperWreck = true},
                   {.WreckID = 2, .WreckName = "Pirate", .StartDepth = 300, .IsProperWreck = true},
                   {.WreckID = 100, .WreckName = "Coin", .StartDepth = 400},
                   {.WreckID = 21, .WreckName = "Game", .StartDepth = 450, .IsPhantomWreck = true},
                   {.WreckID = 3, .WreckName = "Ice", .StartDepth = 500, .IsProperWreck = true}};
    data.QualityText = {{.Level = 0, .PowerRankedValue = 500}};
    // The limit of 1000 m lies above the launcher's 500, so the launcher alone decides how far a
    // throw goes.
    data.AdvancementLevelsText = {{.AdvancementLevel = 1, .MaxLaunch = 1000}};
    return data;
  }
  const Database& Store() const { return *Database::Get(); }

  // Sorts the names so that a test doesn't depend on the order of the answer. Duplicates stay in
  // the list, which the potions below rely on.
  template <class Definition>
  static Texts Sorted(const std::vector<const Definition*>& list, std::string Definition::* name) {
    Texts names;
    for (const Definition* definition : list) names.push_back(definition->*name);
    std::ranges::sort(names);
    return names;
  }
};

TEST_F(DatabaseQueriesTest, TheHeadWreckIsTheDeepestInReach) {
  Begin(World());
  EXPECT_EQ(Store().GetLauncherBasedHeadwreck(true).WreckName, "Pirate");
  // Without the demand for a proper wreck, Coin at 400 beats Pirate at 300. Game at 450 would be
  // deeper still, but a phantom wreck is passed over.
  EXPECT_EQ(Store().GetLauncherBasedHeadwreck(false).WreckName, "Coin");
  EXPECT_EQ(Sorted(Store().GetAllWrecksToHeadwreck(), &WreckTemplate::WreckName), (Texts{"Home", "Pirate"}));
  // Or what was hooked in this run.
  Player().SetSimpleStat("BestBiomePulledThisOmnira", 3);
  EXPECT_EQ(Store().GetLauncherBasedHeadwreck(true).WreckName, "Ice");
}

TEST_F(DatabaseQueriesTest, PotionsThatFitTheHeadWreck) {
  DataSets data = World();
  // The head wreck is Pirate, number 2. A potion that starts at 2 is still left out, one that
  // starts at 1 is in, and an ideal point of 30 is too far away. The potion without an ideal point
  // is expected twice, the one with its own point once.
  data.PotionText = {{.PotionName = "Always"},
                     {.PotionName = "From Pirate", .StartAtWreck = 2},
                     {.PotionName = "From Home", .StartAtWreck = 1, .WreckIdealPoint = 1},
                     {.PotionName = "Far", .WreckIdealPoint = 30},
                     {.PotionName = "Legend", .IsLegendary = true}};
  Begin(std::move(data));
  EXPECT_EQ(Sorted(Store().GetValidPotions(), &PotionTemplate::PotionName),
            (Texts{"Always", "Always", "From Home"}));
}

TEST_F(DatabaseQueriesTest, CardsThatWereMetAndNotBought) {
  DataSets data = World();
  for (const char* name : {"Bought", "Unmet", "Recovering", "First", "Second"})
    data.Upgrades.push_back({.UpgradeName = name, .UpgradeCardType = CardType::Rara});
  data.Upgrades.push_back({.UpgradeName = "Standard", .UpgradeCardType = CardType::Standard});
  Begin(std::move(data));
  // "Unmet" gets no status at all, and "Standard" gets the right status but has the wrong card
  // type, so both must be missing from the answer.
  const auto set = [&](const char* name, UpgradeStatus status) { Data().UpgradeStatus.Set(name, status); };
  set("Bought", UpgradeStatus::Purchased);
  set("Recovering", UpgradeStatus::OwnedButInRecovery);
  for (const char* name : {"First", "Second", "Standard"}) set(name, UpgradeStatus::RaraUnlocked);

  const auto cards = [&](int count) {
    return Sorted(Store().GetBottomXUnclaimedAndUnlockedUpgrades(count, CardType::Rara),
                  &UpgradeTemplate::UpgradeName);
  };
  EXPECT_EQ(cards(99), (Texts{"First", "Second"}));
  // Both cards qualify, and a count of 1 keeps the one that comes first in the data.
  EXPECT_EQ(cards(1), (Texts{"First"}));
}

TEST_F(DatabaseQueriesTest, FocusesAreFoundBeforeTheirSocketOpens) {
  DataSets data = World();
  for (const char* variety : {"Charm", "Crystal", "Rune"})
    data.LootItems.push_back({.Rarity = RarityClass::Rare,
                              .DisplayName = std::string("Unidentified Action ") + variety,
                              .IdentityTags = {"Home"}});
  Begin(std::move(data));
  Data().CurrentAdvancementLevel = 6;
  EXPECT_EQ(Store().GetValidFocusForLevel(), nullptr);
  Data().CurrentAdvancementLevel = 7;
  // Repeated because the answer is drawn. The data holds only the three Action focuses, so a draw
  // for another socket would have no item to return.
  for (int i = 0; i < 20; ++i) EXPECT_TRUE(Store().GetValidFocusForLevel());
}

TEST_F(DatabaseQueriesTest, BoxesGiveMoreFoodToThoseWhoHaveTheBonus) {
  DataSets data = World();
  data.LootItems = {
      {.Rarity = RarityClass::Common, .DisplayName = "Soap", .SpawnWeight = 10, .IdentityTags = {"Home"}},
      {.Rarity = RarityClass::Common,
       .DisplayName = "Food: Pizza",
       .SpawnWeight = 10,
       .GoldValue = 7,
       .PrimaryTribeTag = "PetFood",
       .IdentityTags = {"Home", "Food"}}};
  data.Pullables = {{.PullableName = "Crate", .ContainsTags = {"Food", "Home"}}};
  Begin(std::move(data));
  // A reference, not a copy: the expectations after the effect is registered read the same chart,
  // which has to be updated in place.
  const auto& chart = Store().GetPullableByName("Crate").LootChart.Entries();
  EXPECT_EQ(chart.back().first, 20);
  // A flat bonus of 2 turns the weight of the pizza from 10 into 10 * (1 + 2) = 30. The keys are
  // running sums, and "Food" is the box's first tag, so the pizza ends at 30 and the soap at 40.
  BattlefieldFilter::Get()->RegisterPersistentEffect("Chef", "FoodSpawnWeightMultiFlat", 2);
  EXPECT_EQ(chart.front().first, 30);
  EXPECT_EQ(chart.back().first, 40);
}

TEST_F(DatabaseQueriesTest, FurnitureWaitsForItsCounters) {
  DataSets data = World();
  data.BuildingDefinitions = {{.FurnitureGroupID = 10, .BuildingID = 10, .BuildingName = "Oven"},
                              {.FurnitureGroupID = 10, .BuildingID = 11, .BuildingName = "Oven II"}};
  data.BuildingDefinitions[1].BuildingPrereqs = {{"Hatch $ eggs", "LIFETIME-EggsHatched", "Int", 3},
                                                 {"Earn $ gold", "LIFETIME-GoldEarned", "Double", 0.5}};
  Begin(std::move(data));
  FurnitureStatus& oven = *Player().GetFurnitureStatus(10);
  // At level 0 the next level is building 10, which has no requirements.
  EXPECT_TRUE(oven.IsNextDevelopmentLevelStatRequirementUnlocked());
  oven.FurnitureDevelopmentLevel = 1;
  Player().SetSimpleStat("LIFETIME-EggsHatched", 3);
  // The next level is now building 11. Its eggs are counted, but the gold is still missing, and
  // one open requirement is enough to keep it locked.
  EXPECT_FALSE(oven.IsNextDevelopmentLevelStatRequirementUnlocked());
  Player().AddBankedGold(1, true);
  EXPECT_TRUE(oven.IsNextDevelopmentLevelStatRequirementUnlocked());
  oven.FurnitureDevelopmentLevel = 2;
  EXPECT_FALSE(oven.IsNextDevelopmentLevelStatRequirementUnlocked()) << "there is no third level";
}

}  // namespace omnira
