/*
 * Sorts lists of items into combos and singles with DoScan, then checks what the result pays,
 * counts and records. BeginWith has to run first, as it sets up the database in which Match looks
 * up the items. PayOut lists the gains, while Count and RegisterDiscoveries change the player's
 * statistics.
 */
#include <gtest/gtest.h>

#include "columns/combos/ComboBatch.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/definitions/Database.h"
#include "state/PlayerFixture.h"
#include "state/records/GainKind.h"

namespace omnira {

class ComboBatchTest : public PlayerFixture {
 protected:
  using Combos = std::vector<std::string>;

  // The amounts expected below follow from three prices: Broom 10, Spoon 4 and Comic 30. The
  // recipes get the same Home tag as the items, and this has to happen before they are moved into
  // data.
  void BeginWith(std::vector<ComboTemplate> recipes) {
    DataSets data = SmallWorld();
    data.QualityText = {{.Level = 0}};
    data.TierValueHelperText = {{0, 1}};
    data.LootItems = {Item("Broom", RarityClass::Common, 10), Item("Spoon", RarityClass::Common, 4),
                      Item("Comic", RarityClass::Uncommon, 30)};
    for (ComboTemplate& recipe : recipes) recipe.ComboIdentityTags = {"Home"};
    data.Combos = std::move(recipes);
    Begin(std::move(data));
  }
  void BeginWithChores() {
    BeginWith({{.ComboID = 1, .ComboName = "Chores", .RequiredItem1 = "Broom", .RequiredItem2 = "Spoon"},
               {.ComboID = 2,
                .ComboName = "Reading Nook",
                .RequiredItem1 = "Broom",
                .RequiredItem2 = "Comic",
                .ComboType = ComboTemplate::ItemValue},
               {.ComboID = 3, .ComboName = "Spoonful", .RequiredItem1 = "Spoon"}});
  }
  static ComboBatch Match(const std::vector<std::string>& items) {
    ComboBatch::Items records;
    for (const std::string& item : items) records.push_back(&Database::Get()->GetLootItemByName(item));
    return ComboBatch::DoScan(std::move(records));
  }
  static Combos NamesOf(const ComboBatch& batch) {
    Combos names;
    for (const ComboBatch::Made& each : batch.Combos) names.push_back(each.Combo->ComboName);
    return names;
  }

 private:
  static LootItemTemplate Item(const char* name, RarityClass rarity, double gold) {
    return {.Rarity = rarity,
            .DisplayName = name,
            .GoldValue = gold,
            .PrimaryTribeTag = "Home",
            .IdentityTags = {"Home"}};
  }
};

TEST_F(ComboBatchTest, TheBestCombosTakeTheirItemsFirst) {
  // A Comic lets Reading Nook take the Broom ahead of Chores, though Chores is listed first, and
  // the Spoon is left for Spoonful. With four Spoons, three go to the triple and the fourth to
  // Spoonful.
  BeginWithChores();
  EXPECT_EQ(NamesOf(Match({"Broom", "Spoon"})), (Combos{"Chores"}));
  EXPECT_EQ(NamesOf(Match({"Broom", "Spoon", "Comic"})), (Combos{"Reading Nook", "Spoonful"}));
  EXPECT_EQ(NamesOf(Match({"Spoon", "Broom", "Spoon", "Comic", "Spoon", "Spoon"})),
            (Combos{"Reading Nook", "3-Spoon", "Spoonful"}));
}

TEST_F(ComboBatchTest, SevenOfAKindAreTwoTriplesAndASingle) {
  // Seven Spoons give two triples and leave one, worth 4. The Broom, worth 10, is one short of its
  // recipe, so the singles come to 14.
  BeginWith({{.ComboID = 1, .ComboName = "Two Brooms", .RequiredItem1 = "Broom", .RequiredItem2 = "Broom"}});
  const ComboBatch batch = Match({"Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Broom"});
  EXPECT_EQ(NamesOf(batch), (Combos{"3-Spoon", "3-Spoon"}));
  EXPECT_EQ(batch.Singles.size(), 2u) << "a recipe may need an item twice";
  EXPECT_EQ(batch.SinglesGold(), 14);
}

TEST_F(ComboBatchTest, EachComboIsPaidCountedAndKeptByItself) {
  BeginWithChores();
  const ComboBatch batch =
      Match({"Comic", "Spoon", "Spoon", "Comic", "Broom", "Spoon", "Spoon", "Spoon", "Spoon"});
  // One Comic is left over for 30. The Broom and the other Comic make Reading Nook, which pays
  // into the accumulator instead of gold. Six Spoons make two triples at ten times the price of
  // one Spoon, 40 each, and each triple is a gain of its own.
  const struct {
    GainKind Kind;
    double Amount;
    int Type;
  } expected[] = {{GainKind::Gold, 30, 0},
                  {GainKind::Accumulator, 3.6907, int(ComboTemplate::ItemValue)},
                  {GainKind::Gold, 40, 0},
                  {GainKind::Gold, 40, 0}};
  const std::vector<OwedGain> gains = batch.PayOut();
  ASSERT_EQ(gains.size(), std::size(expected));
  for (std::size_t i = 0; i < gains.size(); ++i) {
    SCOPED_TRACE(i);
    EXPECT_EQ(gains[i].Kind, expected[i].Kind);
    EXPECT_NEAR(gains[i].Amount, expected[i].Amount, 0.0001);
    EXPECT_EQ(gains[i].Type, expected[i].Type);
  }

  batch.Count();
  EXPECT_EQ(Player().GetSimpleStat("CombosGained"), 3);
  EXPECT_EQ(Player().GetComboCount("3-Spoon"), 2);
  EXPECT_EQ(Player().GetComboCount("Reading Nook"), 1);
  EXPECT_NEAR(Player().GetDoubleStat("HomeValueExtracted"), 30 + 3.6907 + 80, 0.0001);
  // Of the three combos only Reading Nook is a discovery, so each counter stands at 1.
  batch.RegisterDiscoveries();
  for (const char* counter :
       {"CombosDiscovered", "LIFETIME-CombosDiscovered", "HomeCombosDiscovered", "LIFETIME-HomeDiscovered"})
    EXPECT_EQ(Player().GetStringStatCount(counter), 1) << counter << ": triples don't count";
}

TEST_F(ComboBatchTest, AVeryLargeCatchPaysForAllItsCombos) {
  // A recipe without ingredients must not match, since no number of items would ever use it up.
  BeginWith({{.ComboID = 1, .ComboName = "Nothing at All"},
             {.ComboID = 2,
              .ComboName = "Reading Nook",
              .RequiredItem1 = "Broom",
              .RequiredItem2 = "Comic",
              .ComboType = ComboTemplate::ItemValue}});
  std::vector<std::string> items(200, "Broom");
  // Keeps the 200 Brooms and adds 3000 Comics. Reading Nook uses 200 of these; the other 2800 make
  // 933 triples and leave one. 200 + 933 gives the 1133 combos counted below.
  items.resize(3200, "Comic");
  const ComboBatch batch = Match(items);
  ASSERT_EQ(NamesOf(batch), (Combos{"Reading Nook", "3-Comic"})) << "many of a kind share a row";
  EXPECT_EQ(batch.Combos[0].Times, 200);
  EXPECT_EQ(batch.Combos[1].Times, 933);
  EXPECT_EQ(batch.Combos[1].Value, 933 * 300);
  EXPECT_EQ(batch.Singles.size(), 1u);

  batch.Count();
  EXPECT_EQ(Player().GetSimpleStat("CombosGained"), 1133);
  EXPECT_EQ(Player().GetComboCount("3-Comic"), 933);
}

}  // namespace omnira
