/*
 * Breaks a box that holds a perk and checks that the perk stays in the pending catch while the
 * chest is open, and leaves it once a choice is made.
 */
#include "cast/catch/CatchFixture.h"
#include "prestige/perks/Perkflow.h"
#include "session/input/InputManager.h"

namespace omnira {
namespace {

using MasterChestTest = CatchFixture;

TEST_F(MasterChestTest, StaysInTheCatchUntilAPerkIsPicked) {
  Open("cast-ten");
  Show({{"HomeBox", {"PerkSpecial"}}});
  Break(Box(0));
  CollectAll(Box(0));
  ASSERT_TRUE(Perkflow::IsShown());
  const auto inBox = [] { return Data().nPendingCatch->HintedPullables.size(); };
  EXPECT_EQ(inBox(), 1u);
  Seconds(2.2);
  Player.Tap("SelectButton");
  // The catch may already be over by now, so its absence counts too.
  EXPECT_TRUE(!Data().nPendingCatch || inBox() == 0);
  EXPECT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }));
}

}  // namespace
}  // namespace omnira
