/*
 * Checks the forge's rules without its screen: which operations a focus allows, and what WorkOn
 * does to the focus, its place and the banked dust. WorkOn takes an inventory key, an operation
 * and a price, so a focus has to be put under that key first. Its result tells whether the work
 * was done or shattered the focus, and whether luck came in.
 */
#include "focus/IdolFixture.h"
#include "focus/forge/ForgeRules.h"

namespace omnira {
namespace {

using enum ForgeOperation;
using Forge::Outcome;

using ForgeRulesTest = IdolFixture;

TEST_F(ForgeRulesTest, EachRarityHasItsOperations) {
  OpenAtLevel(10);
  const struct {
    RarityClass Rarity;
    std::vector<ForgeOperation> Operations;
  } cases[] = {{RarityClass::Common, {}},
               {RarityClass::Uncommon, {Twist, Imbue, Sacrifice}},
               {RarityClass::Rare, {Ascend, Excise, Sacrifice}},
               {RarityClass::Epic, {Excise, Sacrifice}},
               {RarityClass::Relic, {Sacrifice}}};
  for (const auto& [rarity, operations] : cases) {
    FocusItem focus{.RarityAndHenceInferredModCount = rarity};
    // Until it is identified, a focus of any rarity in the table offers the same two operations.
    // The vectors are compared whole, so their order counts too.
    EXPECT_EQ(Forge::ValidOperations(focus), (std::vector{Identify, Sacrifice}));
    focus.IsIdentified = true;
    EXPECT_EQ(Forge::ValidOperations(focus), operations) << int(rarity);
  }
}

TEST_F(ForgeRulesTest, WorkHasItsPriceAndItsRisk) {
  OpenAtLevel(26);
  const struct {
    ForgeOperation Op;
    int Dust, Instability, Mods;  // two modifiers before
    RarityClass Rarity;
  } cases[] = {{Identify, 0, 0, 2, RarityClass::Rare},     {Twist, 20, 4, 3, RarityClass::Rare},
               {Imbue, 100, 10, 3, RarityClass::Epic},     {Ascend, 500, 15, 3, RarityClass::Epic},
               {Excise, 150, 5, 1, RarityClass::Uncommon}, {Sync, 1, 0, 3, RarityClass::Rare}};
  for (const auto& [op, dust, instability, mods, rarity] : cases) {
    SCOPED_TRACE(int(op));
    // A new focus replaces the last one under key 1, so no row inherits instability or modifiers
    // from the row before.
    const auto focus = Put(1, FocusSlot::Heart);
    focus->RarityAndHenceInferredModCount = RarityClass::Rare;
    focus->ItemLevel = 40;
    const int cost = Forge::EvaluateOpCost(op, *focus);
    EXPECT_EQ(cost, dust);
    Data().BankedDust = 1000;
    EXPECT_EQ(Forge::WorkOn(1, op, cost).Is, Outcome::Done);
    EXPECT_EQ(Data().BankedDust, 1000 - dust);
    EXPECT_EQ(focus->Instability, instability);
    EXPECT_EQ(int(focus->RolledMods.size()), mods);
    EXPECT_EQ(focus->RarityAndHenceInferredModCount, rarity);
    // Compares pointers: the work changes the stored focus in place and leaves it under its key.
    EXPECT_EQ(FocusInventory::At(1), focus);
  }
}

TEST_F(ForgeRulesTest, AUniqueFocusKeepsItsModifiersAndGetsAQuality) {
  OpenAtLevel(26);
  const auto focus = FocusGenerator::GenerateSpecificUniqueFocus("Petrified Bifrost");
  // Counted before the work, because WorkOn changes this same object.
  const std::size_t mods = focus->RolledMods.size();
  FocusInventory::Put(1, focus);
  EXPECT_EQ(Forge::WorkOn(1, Identify, 0).Is, Outcome::Done);
  EXPECT_GE(focus->FocusQuality, 1);
  EXPECT_EQ(focus->RolledMods.size(), mods);
  EXPECT_EQ(focus->CustomName, "Petrified Bifrost");
}

TEST_F(ForgeRulesTest, LuckSavesTheDustOrDoublesIt) {
  OpenAtLevel(12);
  Data().BankedDust = 100;
  Put(1, FocusSlot::Heart);
  // The dust is set once, before the loop. The plain pass pays 100 - 20 = 80, and the lucky one
  // pays nothing, so both end at 80.
  for (const bool isLucky : {false, true}) {
    if (isLucky) Give("RuneFreeModChanceFlat", 101);
    EXPECT_EQ(Forge::WorkOn(1, Twist, 20).IsLucky, isLucky);
    EXPECT_EQ(Data().BankedDust, 80);
  }
  // A sacrifice empties the place, so each pass needs a new focus. The dust restarts at 0 and ends
  // at 30, or at 60 with luck.
  for (const bool isLucky : {false, true}) {
    if (isLucky) Give("FocusDoubleDustChanceFlat", 101);
    Put(1, FocusSlot::Heart);
    Data().BankedDust = 0;
    EXPECT_EQ(Forge::WorkOn(1, Sacrifice, 30).IsLucky, isLucky);
    EXPECT_EQ(Data().BankedDust, isLucky ? 60 : 30);
    EXPECT_FALSE(FocusInventory::At(1));
  }
}

TEST_F(ForgeRulesTest, WhatShattersIsPaidForAndGone) {
  OpenAtLevel(12);
  // Put returns the stored focus, so WorkOn meets this instability. The price is taken although
  // the focus shatters: 100 - 20 = 80.
  Put(101, FocusSlot::Heart)->Instability = 200;
  Data().BankedDust = 100;
  EXPECT_EQ(Forge::WorkOn(101, Twist, 20).Is, Outcome::Shattered);
  EXPECT_EQ(Data().BankedDust, 80);
  EXPECT_FALSE(FocusInventory::At(101));
}

}  // namespace
}  // namespace omnira
