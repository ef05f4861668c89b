#include <algorithm>

#include "cast/catch/CatchFixture.h"
#include "columns/loot/ActiveLootItem.h"

namespace omnira {

class TrailerTest : public CatchFixture {
 protected:
  // Three items above the first box, one beside it in a box that is still closed.
  void Begin() {
    Open("cast-ten");
    Show({{"HomeBox", {"Spoon", "Stick", "Spoon"}}, {"HomeBox", {"Spoon"}}});
    Box(1).CurrentHitPoints = 1e6;
    Break(Box(0));
    Seconds(0.4);
    for (int i = 0; i < 3; ++i) Box(0).Guts[i]->Object().Name = "Item" + std::to_string(i);
  }
  // From the highest item down, and on to the closed box.
  void Swipe() {
    Player.Press("Item0");
    for (const char* place : {"Item1", "Item2", "Box1"}) Player.MoveTo(place);
    Player.Release();
  }
  long Collected() const {
    return std::ranges::count_if(Box(0).Guts, [](const auto& item) { return !item || item->Handled; });
  }
};

TEST_F(TrailerTest, WithoutTheBonusOnlyThePressCounts) {
  Begin();
  Swipe();
  EXPECT_EQ(Collected(), 1);
}

TEST_F(TrailerTest, CollectsWhatTheFingerPassesOver) {
  Begin();
  Give("MasterTrailEnabledFlat", 1);
  Swipe();
  EXPECT_EQ(Collected(), 3);
  EXPECT_EQ(Box(1).Stage(), PullableStage::Closed);
}

TEST_F(TrailerTest, TapsBoxesTooIfItMay) {
  Begin();
  Give("MasterTrailEnabledFlat", 1);
  Give("TrailBoxEnabledFlat", 1);
  Swipe();
  EXPECT_EQ(Box(1).Stage(), PullableStage::StartedTapping);
}

}  // namespace omnira
