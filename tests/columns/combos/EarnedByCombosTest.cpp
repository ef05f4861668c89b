// What combos have earned when the game ends before the player is home, or shortly after.

#include "cast/catch/CatchFixture.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/definitions/Database.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

class EarnedByCombosTest : public CatchFixture {
 protected:
  // Works out the totals after exactly one more Red Witch and one more Mecha Online. This has to
  // come before a box is collected, as that can change the same numbers.
  void OpenBeforeCombos() {
    Open("before-reset");
    itemValue_ = Data().AccumulatorItemValue, touchPower_ = Data().AccumulatorTouchPower;
    const auto& combos = Database::Get()->ComboLookupByName;
    itemValue_ += combos.At("Red Witch")->GetEffectValue();
    touchPower_ += combos.At("Mecha Online")->GetEffectValue();
    redWitches_ = Data().ComboInventory.Get("Red Witch") + 1;
  }
  // The first box makes two combos for good.
  void OpenWith(std::vector<HintedPullable> boxes) {
    OpenBeforeCombos();
    Show(std::move(boxes));
    Collect(Box(0));
  }
  // Items are made plain after Break and before they are collected, so that no shine or trinket
  // level can affect the result.
  void Collect(ActivePullable& box) {
    Break(box);
    for (const auto& item : box.Guts) item->IsShiny = false, item->TrinketLevel = 0;
    CollectAll(box);
  }
  void BeKilled() {
    SaveGameManager::Get()->FinishSaving();
    StartAgain();
    Open();
  }
  // Too little means a lost gain, too much one that was paid twice. The five seconds leave time
  // for gains still owed after the start.
  void ExpectAllPaidOnce() {
    Seconds(5);
    EXPECT_NEAR(Data().AccumulatorItemValue, itemValue_, 0.01);
    EXPECT_NEAR(Data().AccumulatorTouchPower, touchPower_, 0.01);
    EXPECT_EQ(Data().ComboInventory.Get("Red Witch"), redWitches_);
  }

  const HintedPullable Full{.PT = "HomeBox",
                            .items = {"Robot", "Comic", "Broom", "Juggling Ball", "Stick", "Stick", "Stick"}};

 private:
  double itemValue_ = 0, touchPower_ = 0;
  int redWitches_ = 0;
};

TEST_F(EarnedByCombosTest, WhoLeavesAtAnyMomentAfterTheLastItemKeepsThem) {
  // Steps of 15 make frames even and odd in turn, so the game quits at 0, 30, 60 and is killed at
  // 15, 45, 75. Each round opens the save afresh and works out the expected totals anew.
  for (int frames = 0; frames < 240; frames += 15) {
    const bool isKilled = frames % 2 == 1;
    SCOPED_TRACE((isKilled ? "killed after " : "quits after ") + std::to_string(frames));
    OpenWith({Full});
    Frames(frames);
    isKilled ? BeKilled() : Reopen();
    ExpectAllPaidOnce();
  }
}

// An egg or a merchant who comes last leaves the pending catch at the tap.
TEST_F(EarnedByCombosTest, WhoLeavesOverTheLastEggOrTheMerchantKeepsThem) {
  for (const HintedPullable& last : {HintedPullable{"HomeBox", {"Garden Egg"}}, HintedPullable{"RaraBathy"}})
    for (const bool isKilled : {false, true}) {
      SCOPED_TRACE(last.PT + (isKilled ? ", killed in the background" : ", quits"));
      OpenWith({Full, last});
      Seconds(1);
      // A merchant is tapped and an egg collected. Either brings up a canvas, and the game ends
      // after that.
      if (Box(1).IsMerchantBox())
        Box(1).Tappable_OnTap();
      else
        Collect(Box(1));
      ASSERT_TRUE(FramesUntil([] { return qzCanvasManager::Get()->IsLive(); }));
      Seconds(1);
      if (isKilled) {
        StayAway(10);
        BeKilled();
      } else {
        Reopen();
      }
      ExpectAllPaidOnce();
    }
}

TEST_F(EarnedByCombosTest, WhatAnOlderSaveOwesWithoutAnAmountIsPricedWhenItIsPaid) {
  OpenBeforeCombos();
  auto& items = Data().CurrentCombiner.emplace().CurrentItems;
  // Even without the Sticks these items make both combos. The unknown name has to be passed over
  // without spoiling the rest.
  for (const char* item : {"Robot", "Comic", "Broom", "Juggling Ball", "No Such Item"})
    items.push_back({.DisplayName = item});
  Data().OwedGains.push_back(std::make_shared<OwedGain>(OwedGain{.Kind = GainKind::ComboBatch}));
  Reopen();
  ExpectAllPaidOnce();
  // By the second start the debt is settled and must not be paid again.
  Reopen();
  ExpectAllPaidOnce();
}

}  // namespace omnira
