/*
 * Checks what Compile makes of a treasure map: its name, its content text, the rolled values of
 * its mods and its charges. Each case builds a fresh map, hands it mods through AddMod and reads
 * the results only after Compile. Chance is handled in two ways: equal bounds leave a roll one
 * outcome, or many maps are rolled and the set of results is compared.
 */
#include <cmath>
#include <set>

#include "engine/EngineFixture.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Prelude.h"

namespace omnira {

using TreasureMapTest = EngineFixture;

TEST_F(TreasureMapTest, IsNamedAfterItsFirstWords) {
  const TreasureMapMod big{.ModName = "Big", .IsPrefix = true}, huge{.ModName = "Huge", .IsPrefix = true},
      ofGold{.ModName = "of Gold"};
  // Uncommon maps take the first prefix in the order added, so "Big" beats "Huge", and a mod
  // without IsPrefix goes behind the name. Rare maps ignore the names of their mods, and an Epic
  // map keeps the name it had before Compile.
  const struct {
    RarityClass Rarity;
    std::vector<TreasureMapMod> Mods;
    const char* Name;
  } cases[] = {{RarityClass::Common, {}, "Ice Map"},
               {RarityClass::Uncommon, {}, "Ice Map"},
               {RarityClass::Uncommon, {ofGold}, "Ice Map of Gold"},
               {RarityClass::Uncommon, {ofGold, big, huge}, "Big Ice Map of Gold"},
               {RarityClass::Rare, {big, ofGold}, "Mysterious Ice Map"},
               {RarityClass::Epic, {big, ofGold}, "Before"}};
  for (const auto& [rarity, mods, name] : cases) {
    TreasureMap map{.FriendlyName = "Before", .Rarity = rarity, .MapTypeName = "Ice"};
    for (const TreasureMapMod& mod : mods) map.AddMod(mod);
    map.Compile();
    EXPECT_EQ(map.FriendlyName, name);
  }
}

TEST_F(TreasureMapTest, SaysWhatItsModsRolled) {
  TreasureMap map{.Rarity = RarityClass::Rare, .MapTypeName = "Ice"};
  // The signs #, $, & and * take the primary, secondary, genesis primary and genesis secondary
  // roll. Slots left without bounds show as 0.
  map.AddMod({.DescriptionString = "+#% value, $ more boxes & * of &",
              .PrimaryTag = "Value",
              .PrimaryTagMin = 5,
              .PrimaryTagMax = 5,
              .GenesisSecondaryTag = "Nodes",
              .GenesisSecondaryTagMin = 2.5f,
              .GenesisSecondaryTagMax = 2.5f});
  map.Compile();
  EXPECT_EQ(map.FriendlyContentText, "+5% value, 0 more boxes 0 2.5 of 0\n");
  EXPECT_EQ(map.Mods[0].GetGenesisPairs(), (std::vector<std::pair<std::string, float>>{{"Nodes", 2.5f}}));
}

TEST_F(TreasureMapTest, RollsWholeNumbersBetweenWholeBounds) {
  std::set<float> whole;
  std::set<int> charges;
  for (int i = 0; i < 200; ++i) {
    TreasureMap map{.MapTypeName = "Ice"};
    map.AddMod({.PrimaryTag = "Whole",
                .PrimaryTagMin = 5,
                .PrimaryTagMax = 8,
                .SecondaryTag = "Part",
                .SecondaryTagMin = 0.5f,
                .SecondaryTagMax = 1.5f});
    map.Compile();
    whole.insert(map.Mods[0].RolledPrimaryValue);
    charges.insert(map.ChargesRemaining);
    // Bounds with a fraction roll in tenths, so ten times the value must be whole up to float
    // error.
    const float tenths = map.Mods[0].RolledSecondaryValue * 10;
    EXPECT_NEAR(tenths, std::round(tenths), 1e-4f);
  }
  EXPECT_EQ(whole, (std::set<float>{5, 6, 7, 8}));
  EXPECT_EQ(charges, (std::set<int>{2, 3}));
}

}  // namespace omnira
