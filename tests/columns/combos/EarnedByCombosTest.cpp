// What combos have earned when the game ends before the player is home, or shortly after.

#include "cast/catch/CatchFixture.h"
#include "columns/loot/ActiveLootItem.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

class EarnedByCombosTest : public CatchFixture {
 protected:
  // The first box makes two combos for good.
  void OpenWith(std::vector<HintedPullable> boxes) {
    Open("before-reset");
    itemValue_ = Data().AccumulatorItemValue, touchPower_ = Data().AccumulatorTouchPower;
    Show(std::move(boxes));
    Collect(Box(0));
  }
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
  void ExpectAllPaid() {
    Seconds(5);
    EXPECT_GT(Data().AccumulatorItemValue, itemValue_ + 1);
    EXPECT_GT(Data().AccumulatorTouchPower, touchPower_ + 1);
  }

  const HintedPullable Full{.PT = "HomeBox",
                            .items = {"Robot", "Comic", "Broom", "Juggling Ball", "Stick", "Stick", "Stick"}};

 private:
  double itemValue_ = 0, touchPower_ = 0;
};

TEST_F(EarnedByCombosTest, WhoQuitsAtAnyMomentAfterTheLastItemKeepsThem) {
  for (int frames = 0; frames < 240; frames += 30) {
    SCOPED_TRACE(frames);
    OpenWith({Full});
    Frames(frames);
    Reopen();
    ExpectAllPaid();
  }
}

// An egg or a merchant who comes last leaves the pending catch at the tap.
TEST_F(EarnedByCombosTest, WhoLeavesOverTheLastEggOrTheMerchantKeepsThem) {
  for (const HintedPullable& last : {HintedPullable{"HomeBox", {"Garden Egg"}}, HintedPullable{"RaraBathy"}})
    for (const bool isKilled : {false, true}) {
      SCOPED_TRACE(last.PT + (isKilled ? ", killed in the background" : ", quits"));
      OpenWith({Full, last});
      Seconds(1);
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
      ExpectAllPaid();
    }
}

TEST_F(EarnedByCombosTest, AGameThatCrashesAfterThePaymentKeepsThem) {
  OpenWith({Full});
  Seconds(4);
  BeKilled();
  ExpectAllPaid();
}

}  // namespace omnira
