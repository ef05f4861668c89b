/*
 * Feeds rows as they stand in the data to the compile steps and checks the records that come out.
 * Numbered columns become lists: a column without its deciding field is dropped and the rest move
 * up. Other tests cover values that are worked out from such records, such as multipliers, base
 * values and hatch levels.
 */
#include <gtest/gtest.h>

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "missions/records/PulledMessageTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

using Texts = std::vector<std::string>;

TEST(CompileStepsTest, AnUpgradeHasOneRankForEachText) {
  UpgradeTemplate card;
  card.Rank1Text = " More gold";
  card.Rank1Token = "GenericItemValuePercent";
  card.Rank1Cost = "1.5e3";
  card.Rank3Text = "Much more gold\n";
  card.Rank3Value = "-2.5";
  card.Compile();

  // Rank 2 has no text and is left out, but the third keeps its number 3, so an index in the list
  // is not a rank.
  ASSERT_EQ(card.Ranks.size(), 2);
  EXPECT_EQ(card.Ranks[0].RankIndex, 1);
  EXPECT_EQ(card.Ranks[0].RankCost, 1500);
  // A rank with a token but no value gets 0.
  EXPECT_EQ(card.Ranks[0].RankTokenValue, 0);
  EXPECT_EQ(card.Ranks[1].RankIndex, 3);
  EXPECT_EQ(card.Ranks[1].RankTokenValue, -2.5);
  // Blanks and line breaks around each text are cut off before the texts are joined.
  EXPECT_EQ(card.FormattedUpgradeText, "More gold\nMuch more gold");
}

TEST(CompileStepsTest, AMistypedNumberNamesItsField) {
  UpgradeTemplate card;
  card.Rank2Text = "More gold";
  // Begins with digits, but the whole text has to be a number.
  card.Rank2Cost = "12k";
  try {
    card.Compile();
    // Reached only if nothing was thrown. It leaves the test without throwing, so the handler
    // below does not catch it.
    FAIL();
  } catch (const std::invalid_argument& error) {
    EXPECT_STREQ(error.what(), "Rank2Cost: a number expected, not \"12k\"");
  }
}

TEST(CompileStepsTest, ABuildingKeepsWhatHasATagOrAStat) {
  BuildingIntermediateTemplate row;
  row.BuildingTextLine1 = "A totem.";
  row.BuildPassive2Tag = "HomeDropperLevelFlat";
  row.BuildPassive2Value = 3;
  // For a requirement the stat decides and the text does not count, so only the second and third
  // are kept.
  row.BuildRequirement1Text = "no stat, so no requirement";
  row.BuildRequirement2Stat = "EggsHatched";
  row.BuildRequirement2DataType = "Int";
  row.BuildRequirement2Value = 2.5;
  row.BuildRequirement3Stat = "GoldBankedTotal";
  row.BuildRequirement3DataType = "Double";
  row.BuildRequirement3Value = 2.5;
  const BuildingTemplate building = BuildingTemplate::Compile(row);

  EXPECT_EQ(building.BuildingText, "A totem.");
  ASSERT_EQ(building.PassiveEffects.size(), 1);
  EXPECT_EQ(building.PassiveEffects[0].ModTokenValue, 3);
  ASSERT_EQ(building.BuildingPrereqs.size(), 2);
  // The data type picks the field: as Int the 2.5 is cut to 2, as Double it stays whole.
  EXPECT_EQ(building.BuildingPrereqs[0].IntRequiredValue, 2);
  EXPECT_EQ(building.BuildingPrereqs[1].DoubleRequiredValue, 2.5);

  row.BuildingTextLine2 = "It hums.";
  EXPECT_EQ(BuildingTemplate::Compile(row).BuildingText, "A totem.\nIt hums.");
}

TEST(CompileStepsTest, APetLevelTakesTheModifiersThatHaveAText) {
  PetIntermediateTemplate row;
  row.PetLevel = 4;
  row.Mod1Text = "+#% item value";
  row.Mod1Tag = "GenericItemValuePercent";
  row.Mod1Value = "12.5";
  // Has a tag but no text, and for a pet the text decides, so only the first modifier is kept.
  row.Mod2Tag = "TouchPowerPercent";
  row.Compile();
  PetTemplate pet;
  pet.AddLevel(row);

  // The level is looked up by its place, counted from 0, and not by its own number 4.
  EXPECT_EQ(pet.GetLoveLevel(0).Level, 4);
  ASSERT_EQ(pet.GetLoveLevel(0).LevelMods.size(), 1);
  EXPECT_EQ(pet.GetLoveLevel(0).LevelMods[0].ModTokenValue, 12.5f);
}

TEST(CompileStepsTest, GapsCloseUp) {
  PulledMessageTemplate message{.Message1Text = "one", .Message3Text = "two", .Message6Text = "three"};
  message.Compile();
  EXPECT_EQ(message.MessagePages, (Texts{"one", "two", "three"}));

  const PetFetchMissionTemplate mission{.FetchRequirement1 = "Soap", .FetchRequirement3 = "Rum"};
  EXPECT_EQ(mission.FetchRequirements(), (Texts{"Soap", "Rum"}));

  // Only the second slot is filled, and the amount must stay with its own reagent.
  JobTemplate job{.Reagent2 = "Rum", .Reagent2Amount = 4};
  job.Compile();
  EXPECT_EQ(job.Reagents.Size(), 1);
  EXPECT_EQ(job.Reagents.At("Rum"), 4);
}

TEST(CompileStepsTest, AComboIsWorthMoreTheMoreAndTheRarerItsItems) {
  const LootItemTemplate common{.Rarity = RarityClass::Common}, epic{.Rarity = RarityClass::Epic};
  // The rarity factors are multiplied, 1.1 for each common item and 1.6 for an epic one, while the
  // element factor follows the number of items. An empty combo gives 1 for both. The comparison is
  // exact, so the products are written out factor by factor.
  const struct {
    std::vector<const LootItemTemplate*> Contents;
    float Element, Rarity;
    RarityClass Implied;
  } cases[] = {
      {{}, 1, 1, RarityClass::Common},
      {{&epic}, 1, 1.6f, RarityClass::Epic},
      {{&common, &epic}, 1.4f, 1.1f * 1.6f, RarityClass::Rare},
      {{&common, &common, &common}, 2.4f, 1.1f * 1.1f * 1.1f, RarityClass::Common},
  };
  for (const auto& [contents, element, rarity, implied] : cases) {
    const ComboTemplate combo{.CompiledContents = contents};
    EXPECT_EQ(combo.elementMultiplier(), element);
    EXPECT_EQ(combo.rarityMultiplier(), rarity);
    EXPECT_EQ(combo.ImpliedRarity(), implied);
  }
}

TEST(CompileStepsTest, TheBaseValueOfAnItemIsDerivedWhereTheDataGivesNone) {
  EXPECT_EQ((LootItemTemplate{.GoldValue = 12.5}.GetNoPrestigeBaseValue()), 12.5);
  // A gold value of -1 means that none is given. Both results fit the helper to the fourth power
  // times 1000 / weight: 16 * 0.5 is 8, and 81 * 1 is 81. The extra parentheses keep the commas in
  // the braces from splitting the macro's arguments.
  EXPECT_EQ(
      (LootItemTemplate{.SpawnWeight = 2000, .GoldValue = -1, .WreckHelper = 2}.GetNoPrestigeBaseValue()), 8);
  EXPECT_EQ(
      (LootItemTemplate{.SpawnWeight = 1000, .GoldValue = -1, .WreckHelper = 3}.GetNoPrestigeBaseValue()),
      81);
}

TEST(CompileStepsTest, TheHatchLevelRisesWithTheEggs) {
  // The pairs stand on both sides of a step: 2 hatches are still level 0 and 3 are level 1, 129
  // are level 9 and 130 level 10. Beyond that the level stays at 10.
  const std::pair<int, int> levelForHatches[] = {{0, 0}, {2, 0}, {3, 1}, {129, 9}, {130, 10}, {5000, 10}};
  for (const auto& [hatches, level] : levelForHatches)
    EXPECT_EQ(PetStatus{.TimesHatched = hatches}.GetHatchLevel(), level) << hatches;
}

}  // namespace omnira
