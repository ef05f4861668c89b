/*
 * Checks the gold an item is worth and how banking it is recorded. Worth includes the gain from
 * the box level, WorthInBubble leaves it out, and shine multiplies either by 50. Bank adds the
 * given amount to the gold, but counts it as extracted from its home only for items that do not
 * shine.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/loot/LootBank.h"
#include "columns/records/LootItemTemplate.h"

namespace omnira {
namespace {

class LootBankTest : public GameFixture {};

TEST_F(LootBankTest, OnlyWhatComesFromABoxGainsByItsLevel) {
  Open("cast-ten");
  SendAllHome();
  const LootItemTemplate& stick = Item("Stick");
  const double plain = stick.GetSingleValue();
  Give("HomeBoxLevelFlat", 5);
  const double raised = stick.GetSingleValue();
  // If the level barely raised the value, the checks below could not tell the raised worth from
  // the plain one.
  ASSERT_GT(raised, 1.1 * plain);

  EXPECT_EQ(LootBank::Worth(stick, false), raised);
  EXPECT_NEAR(LootBank::Worth(stick, true), 50 * raised, 1e-3);
  EXPECT_NEAR(LootBank::WorthInBubble(stick, false), plain, 1e-3);
  EXPECT_NEAR(LootBank::WorthInBubble(stick, true), 50 * plain, 1e-3);
}

TEST_F(LootBankTest, WhatShinesDoesNotCountForItsHome) {
  Open("cast-ten");
  for (const bool isShiny : {false, true}) {
    const double gold = Data().BankedGold, extracted = ThePlayer::Get()->GetDoubleStat("HomeValueExtracted");
    LootBank::Bank(Item("Stick"), isShiny, 20);
    EXPECT_NEAR(Data().BankedGold - gold, 20, 1e-3);
    EXPECT_NEAR(ThePlayer::Get()->GetDoubleStat("HomeValueExtracted") - extracted, isShiny ? 0 : 20, 1e-3);
  }
}

}  // namespace
}  // namespace omnira
