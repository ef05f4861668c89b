#include <cmath>
#include <gtest/gtest.h>

#include "Shortcuts.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "state/PlayerFixture.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

class LootItemTemplateTest : public EngineFixture {
 protected:
  LootItemTemplateTest() {
    DataSets data;
    for (int tier = 1; const double value : {1, 10, 50, 300, 2'000})
      data.TierValueHelperText.push_back({tier++, value});
    SceneObject::Create("Database").Add<Database>().Init(std::move(data));
  }
};

TEST_F(LootItemTemplateTest, BonusTiersCarryItsGoldAlongTheValueTiers) {
  const LootItemTemplate flag{.DisplayName = "Flag", .GoldValue = 100, .WreckHelper = 2};
  const struct {
    int BonusTiers;
    double Gold;
  } cases[] = {
      {-1, 100},
      {0, 100 * (1 + 9 * 0.1) / 10},     // 0.9 of a tier down
      {2, 100 * (10 + 40 * 0.7) / 10},   // 0.7 up
      {3, 100 * (50 + 250 * 0.5) / 10},  // 1.5 up
      {4, 100 * (300 + 1'700 * (std::pow(4, 0.84) - 0.9 - 2)) / 10},
  };
  for (const auto& expected : cases)
    EXPECT_NEAR(flag.GetBaseAlgoGoldValue(false, expected.BonusTiers), expected.Gold, 0.001)
        << expected.BonusTiers;

  FilterSquirrel squirrel;
  flag.GetBaseAlgoGoldValue(false, 3, &squirrel);
  EXPECT_EQ(squirrel.Nuts.at(0).StageEffect, "18x");
  EXPECT_NEAR(squirrel.GetFinalValue(), 1'750, 0.001);
}

TEST_F(LootItemTemplateTest, BeyondTheLastTierItsValueHolds) {
  const LootItemTemplate flag{.DisplayName = "Flag", .GoldValue = 100, .WreckHelper = 1};
  EXPECT_EQ(flag.GetBaseAlgoGoldValue(false, 1'000), flag.GetBaseAlgoGoldValue(false, 10'000));
}

class LootValueTest : public PlayerFixture {};

// As a find from a box, and as what a pet brings.
TEST_F(LootValueTest, OneItemIsWorthMoreOrLess) {
  DataSets data = SmallWorld();
  data.QualityText = {{.Level = 0}};
  data.Wrecks.push_back({.WreckID = 2, .WreckName = "Pirate", .IsProperWreck = true});
  for (int tier = 0; const double value : {4, 10, 25, 60, 150, 400})
    data.TierValueHelperText.push_back({tier++, value});
  data.LootItems = {{.Rarity = RarityClass::Common,
                     .DisplayName = "Rapier",
                     .GoldValue = 12.5,
                     .PrimaryTribeTag = "Pirate",
                     .IdentityTags = {"Pirate"},
                     .WreckHelper = 2}};
  Begin(std::move(data));
  Give("PirateBoxLevelFlat", 2);
  const LootItemTemplate& rapier = Database::Get()->GetLootItemByName("Rapier");
  EXPECT_NEAR(rapier.GetSingleValue(), 75, 0.001);
  for (int tiers = 0; const double gold : {5.75, 11.75, 24.75, 52.5, 113.035})
    EXPECT_NEAR(rapier.GetBaseAlgoGoldValue(false, tiers++), gold, 0.001);
}

}  // namespace omnira
