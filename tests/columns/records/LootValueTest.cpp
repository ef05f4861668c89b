/*
 * Prices the same item in two ways, with the box levels the player owns and with a given number of
 * bonus tiers, on a table of six tier values.
 */
#include "Shortcuts.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "state/PlayerFixture.h"

namespace omnira {

using LootValueTest = PlayerFixture;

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
  // This equals two whole tiers up for two box levels, from 25 to 150: 12.5 * 150 / 25 = 75.
  EXPECT_NEAR(rapier.GetSingleValue(), 75, 0.001);
  // Zero tiers land 0.9 below tier 2, at 10 + 15 * 0.1 = 11.5, so the gold is 12.5 * 11.5 / 25 =
  // 5.75.
  for (int tiers = 0; const double gold : {5.75, 11.75, 24.75, 52.5, 113.035})
    EXPECT_NEAR(rapier.GetBaseAlgoGoldValue(false, tiers++), gold, 0.001);
}

}  // namespace omnira
