/*
 * Works out by hand what an item's gold becomes as bonus tiers move it along the table of tier
 * values. Between two tiers the value is interpolated, and the gold changes by the ratio of the
 * value reached to that of the item's own tier.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "columns/records/LootItemTemplate.h"
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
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
  // The flag's own tier is worth 10, hence the divisor. For 0, 2 and 3 the shift is 0.8 per bonus
  // tier less 0.9: two give 0.7, so the value is 10 + 40 * 0.7 = 38 and the gold 380. With -1 the
  // gold stays as it is.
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
  // The text rounds the factor 17.5, while the final value below keeps the exact 1,750.
  EXPECT_EQ(squirrel.Nuts.at(0).StageEffect, "18x");
  EXPECT_NEAR(squirrel.GetFinalValue(), 1'750, 0.001);
}

TEST_F(LootItemTemplateTest, BeyondTheLastTierItsValueHolds) {
  const LootItemTemplate flag{.DisplayName = "Flag", .GoldValue = 100, .WreckHelper = 1};
  EXPECT_EQ(flag.GetBaseAlgoGoldValue(false, 1'000), flag.GetBaseAlgoGoldValue(false, 10'000));
}

}  // namespace omnira
