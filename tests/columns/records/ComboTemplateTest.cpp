/*
 * Pins down what combos pay, once with the data sets as they are read and once with a small world
 * whose gold can be worked out by hand. The database is begun from the chosen data first, since
 * the combos are looked up in it.
 */
#include <gtest/gtest.h>

#include "columns/records/ComboTemplate.h"
#include "foundation/definitions/Database.h"
#include "state/PlayerFixture.h"

namespace omnira {

class ComboTemplateTest : public PlayerFixture {};

// The tutorial of the seventh cast names these percentages.
TEST_F(ComboTemplateTest, TheFirstCombosPayWhatTheTutorialSays) {
  Begin(DataSets::Read());
  const auto& combos = Database::Get()->ComboLookupByName;
  EXPECT_EQ(combos.At("Mecha Online")->GetEffectText(), "<style=TouchPower>+2.6%</style>");
  EXPECT_EQ(combos.At("Red Witch")->GetEffectText(), "<style=GoldRate>+3.5%</style>");
}

TEST_F(ComboTemplateTest, GoldGrowsWithNumberAndRarity) {
  DataSets data = SmallWorld();
  data.QualityText = {{.Level = 0}};
  data.LootItems = {{.Rarity = RarityClass::Common,
                     .DisplayName = "Soap",
                     .GoldValue = 10,
                     .PrimaryTribeTag = "NoTribe",
                     .IdentityTags = {"Home"}},
                    {.Rarity = RarityClass::Rare,
                     .DisplayName = "Rum",
                     .GoldValue = 30,
                     .PrimaryTribeTag = "NoTribe",
                     .IdentityTags = {"Home"}}};
  data.TierValueHelperText = {{0, 1}};
  data.Combos = {{.ComboID = 1,
                  .ComboName = "Clean Sailor",
                  .RequiredItem1 = "Soap",
                  .RequiredItem2 = "Rum",
                  .ComboIdentityTags = {"Home"}}};
  Begin(std::move(data));
  const Database& database = *Database::Get();
  // The base is the sum of both items, 10 + 30 = 40, and the factors raise it to 86.24.
  EXPECT_NEAR(database.GetComboByID(1).GetAlgoGoldValue(), 40 * 1.4 * 1.1 * 1.4, 0.001);
  std::vector<double> triples;
  // The data names a single combo of two items, so the triples are made by the database itself.
  // Their gold, 100 and 300, is ten times that of Soap and Rum, and the order counts in the
  // comparison.
  for (const auto& [number, combo] : database.GetPossibleRecipesForTag("Home"))
    if (combo->IsTriple) triples.push_back(combo->GetAlgoGoldValue());
  EXPECT_EQ(triples, (std::vector<double>{100, 300}));
}

}  // namespace omnira
