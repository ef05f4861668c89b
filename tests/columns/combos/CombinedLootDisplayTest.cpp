/*
 * Feeds items into the display's batch and checks that the bank receives what the rows show, and
 * receives it once. DoBatchFinish starts the payment, which runs over many frames until InBatch
 * falls. The tests disturb that span with a repeated finish, a player who leaves and items that
 * arrive while it pays.
 */
#include <gtest/gtest.h>

#include "FingerPlayerEyes.h"
#include "GameFixture.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "shell/input/PlayerActivity.h"
#include "state/records/Buff.h"
#include "state/records/GainKind.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class CombinedLootDisplayTest : public GameFixture {
 protected:
  CombinedLootDisplayTest() {
    Open("cast-ten");
    SendAllHome();
  }

  void Add(std::initializer_list<const char*> items) {
    for (const char* item : items)
      CombinedLootDisplay::Get()->AddLootItem(Database::Get()->GetLootItemByName(item));
    Frames(1);
  }
};

TEST_F(CombinedLootDisplayTest, PaysOnceWhatItsRowsShow) {
  const auto& batch = CombinedLootDisplay::Get();
  const auto valueOf = [](const char* item) {
    return Database::Get()->GetLootItemByName(item).GetSingleValue();
  };
  // The buff doubles item values for 0.1 seconds, long enough for the rows to be priced. It has
  // run out before the payment starts, so receiving the doubled amounts proves that prices are
  // fixed by then and not worked out again.
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Brief",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 0.1f,
                                          .FilterTag = "GenericItemValueMulti",
                                          .FilterValue = 2});
  const double doubledStick = valueOf("Stick");
  Add({"Spoon", "Spoon", "Spoon", "Stick"});
  ASSERT_EQ(batch->LiveCGDs.size(), 2u);
  const double doubledSpoons = batch->LiveCGDs[1]->ComboIdentity->GetEffectValue();
  Seconds(0.2);
  ASSERT_LT(valueOf("Stick"), doubledStick);
  const double gold = Data().BankedGold + doubledStick + doubledSpoons;
  const double extracted = ThePlayer::Get()->GetDoubleStat("HomeValueExtracted");
  const int combos = ThePlayer::Get()->GetSimpleStat("CombosGained");

  batch->DoBatchFinish(false);
  Seconds(0.6);
  EXPECT_LT(Data().BankedGold, gold - 1);
  // The first finish has begun but not yet paid in full; asking again must neither pay nor count
  // the combo twice.
  batch->DoBatchFinish(true);
  ASSERT_TRUE(FramesUntil([&] { return !batch->InBatch; }));
  Seconds(3);
  EXPECT_NEAR(Data().BankedGold, gold, 0.01);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("CombosGained"), combos + 1);
  EXPECT_EQ(Data().ComboInventory.Get("3-Spoon"), 1);
  EXPECT_NEAR(ThePlayer::Get()->GetDoubleStat("HomeValueExtracted") - extracted, doubledStick + doubledSpoons,
              0.01);
}

TEST_F(CombinedLootDisplayTest, PaysAtOnceWhenThePlayerLeaves) {
  const auto& batch = CombinedLootDisplay::Get();
  Add({"Broom", "Juggling Ball", "Spoon", "Spoon", "Spoon", "Stick"});
  double gold = Data().BankedGold, percent = 0;
  // A separate scan gives the expected totals without paying anything. Whatever isn't gold is
  // added to percent.
  for (const OwedGain& gain : ComboBatch::DoScan(batch->LiveItems).PayOut())
    (gain.Kind == GainKind::Gold ? gold : percent) += gain.Amount;
  ASSERT_GT(percent, 0);
  // Leaving before the batch is told to finish keeps it open. After DoBatchFinish the same absence
  // settles everything.
  Player.StayAway(1);
  EXPECT_TRUE(batch->InBatch) << "while the catch or a lesson holds it";
  batch->DoBatchFinish(false);
  Player.StayAway(1);
  EXPECT_NEAR(Data().BankedGold, gold, 0.01);
  EXPECT_NEAR(Data().AccumulatorItemValue, percent, 0.01);
  EXPECT_FALSE(batch->InBatch);
}

TEST_F(CombinedLootDisplayTest, ManyOfAKindShareARowAndAreEachPaid) {
  const auto& batch = CombinedLootDisplay::Get();
  const auto addSpoons = [&](int count) {
    for (int i = 0; i < count; ++i) Add({"Spoon"});
  };
  // 30 spoons make ten triples with a row each, besides the row at index 0. At 36 the twelve
  // triples fold into a single row marked x12, whose identity still holds the value of one triple.
  addSpoons(30);
  EXPECT_EQ(batch->LiveCGDs.size(), 11u);
  addSpoons(6);
  ASSERT_EQ(batch->LiveCGDs.size(), 2u);
  const std::string words = Eyes::Words(batch->LiveCGDs[1]->Object());
  EXPECT_PRED_FORMAT2(testing::IsSubstring, "x12", words);

  const double value = batch->LiveCGDs[1]->ComboIdentity->GetEffectValue(), gold = Data().BankedGold;
  EXPECT_PRED_FORMAT2(testing::IsSubstring, Helpers::StringFormatBigNumber(12 * value), words);
  batch->DoBatchFinish(false);
  ASSERT_TRUE(FramesUntil([&] { return !batch->InBatch; }));
  EXPECT_NEAR(Data().BankedGold, gold + 12 * value, 0.01 * value);
  EXPECT_EQ(Data().ComboInventory.Get("3-Spoon"), 12);
}

TEST_F(CombinedLootDisplayTest, KindsWithoutARowOfTheirOwnAreShownAndPaidTogether) {
  const auto& batch = CombinedLootDisplay::Get();
  int kinds = 0;
  // Takes three each of up to 60 kinds that have a gold value, more than get a row of their own.
  for (const auto& [name, item] : Database::Get()->LootItemTemplates)
    if (item->GoldValue > 0 && ++kinds <= 60)
      for (int i = 0; i < 3; ++i) batch->AddLootItem(*item);
  Frames(1);
  double gold = 0, shown = 0;
  for (const OwedGain& gain : ComboBatch::DoScan(batch->LiveItems).PayOut())
    if (gain.Kind == GainKind::Gold) gold += gain.Amount;
  // Adds up only the rows that pay gold: those without a combo and those of the lump sum type. For
  // the sum to match, kinds without their own row must have their value shown in a shared one.
  for (const auto& row : batch->LiveCGDs)
    if (!row->ComboIdentity || row->ComboIdentity->ComboType == ComboTemplate::LumpSum) shown += row->Value;
  EXPECT_NEAR(shown, gold, 1e-6 * gold);
  EXPECT_PRED_FORMAT2(testing::IsSubstring, " more", Eyes::Words(batch->LiveCGDs.back()->Object()));

  const double before = Data().BankedGold;
  batch->DoBatchFinish(false);
  ASSERT_TRUE(FramesUntil([&] { return !batch->InBatch; }));
  EXPECT_NEAR(Data().BankedGold - before, gold, 1e-6 * gold);
}

TEST_F(CombinedLootDisplayTest, WhatComesWhileItPaysOpensTheNextOne) {
  const auto& batch = CombinedLootDisplay::Get();
  Add({"Spoon"});
  batch->DoBatchFinish(false);
  Seconds(1);
  PlayerActivity::TransitionTo(GameState::OpeningBooty);
  Add({"Stick"});
  // The one item is still the spoon being paid for. The stick waits and then makes up the next
  // batch by itself.
  EXPECT_EQ(batch->LiveItems.size(), 1u);
  ASSERT_TRUE(FramesUntil(
      [&] { return batch->LiveItems.size() == 1 && batch->LiveItems[0]->DisplayName == "Stick"; }));
  EXPECT_TRUE(batch->InBatch);
}

TEST_F(CombinedLootDisplayTest, WhatFliesInAsItEndsIsPaidAsWell) {
  const auto& batch = CombinedLootDisplay::Get();
  const LootItemTemplate& stick = Database::Get()->GetLootItemByName("Stick");
  Add({"Spoon"});
  batch->DoBatchFinish(false);
  Seconds(2.75);
  ASSERT_TRUE(batch->InBatch);
  // Gold is read once the spoon is paid but before the batch closes, so the stick alone makes the
  // difference.
  const double gold = Data().BankedGold;
  ActiveLootItem& item = ActiveLootItem::Create(nullptr);
  item.SyncToTemplate(stick, LootItemSource::Other, ItemLook::Ordinary);
  batch->ConsumeMe(item);
  batch->DoBatchFinish(false);
  Seconds(6);
  EXPECT_FALSE(batch->InBatch);
  EXPECT_NEAR(Data().BankedGold, gold + stick.GetSingleValue(), 0.01);
}

}  // namespace omnira
