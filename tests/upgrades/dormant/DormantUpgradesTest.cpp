/*
 * Exercises several upgrade pieces on the same save: the celebration of a finished project, the
 * rank panels, the rotating segment and the rating of a cast. Most of it puts one object or
 * controller into a known state, lets simulated seconds run and reads the outcome. Panels, the
 * segment and its notice are created on the spot, so they are tested without the screens around
 * them.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "engine/ui/Layouts.h"
#include "foundation/definitions/Database.h"
#include "shell/input/PlayerActivity.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/dormant/CastQualityCalcualtor.h"
#include "upgrades/dormant/CatapultRankPanel.h"
#include "upgrades/dormant/CatapultRotatorTarget.h"
#include "upgrades/dormant/DoubleCatapultRankPanel.h"
#include "upgrades/dormant/SegmentNotification.h"
#include "upgrades/dormant/UpgradeGui.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/shop/ShopController.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

class DormantUpgradesTest : public GameFixture {
 protected:
  DormantUpgradesTest() { Open("cast-ten"); }
  static const CatapultRank& Rank(int level) { return *Database::Get()->LauncherRanks.At(level); }
};

TEST_F(DormantUpgradesTest, AFinishedProjectIsCelebratedAndTheNextOneChosen) {
  // The pending upgrade has to be in place before ProcessGet: with it the two calls lead to the
  // celebration, without it to the plain shop, as the next test shows.
  ShopController::Get()->PendingUpgrade = &Database::Get()->GetUpgradeByName("Firm Handshake");
  ShopController::Get()->ProcessGet();
  ShopController::Get()->ClickedyClick();
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::HoldThePressesDoingUpgradeShenanigans);
  // The bonus already counts while the celebration is running, before the first tap.
  EXPECT_EQ(BattlefieldFilter::Get()->GetComputed("TouchPowerPercent", true), 20);
  Seconds(1);
  UpgradeGui& screen = *UpgradeGui::Get();
  Player.Tap(screen.RightButton->Object());
  Seconds(1);
  Player.Tap(screen.Options[1]->CardButton->Object());
  Player.Tap(screen.RightButton->Object());
  Seconds(1);
  // In this mode the screen still takes a tap on its left button, and that tap brings the home
  // view back.
  EXPECT_EQ(screen.CurrentMode, UpgradeGuiMode::ClosingSelf);
  Player.Tap(screen.LeftButton->Object());
  EXPECT_FALSE(UpgradeGui::IsShown());
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

TEST_F(DormantUpgradesTest, AFinishedProjectWithoutACardDoesNothing) {
  ShopController::Get()->ProcessGet();
  ShopController::Get()->ClickedyClick();
  EXPECT_TRUE(SimpleShop::IsOpen());
  EXPECT_FALSE(UpgradeGui::IsShown());
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

TEST_F(DormantUpgradesTest, RankPanelsCountToTheirValues) {
  auto& single = Layouts::Make<CatapultRankPanel>(Bossman::Get()->FlasherCanvas.Get());
  single.Identity = UpgradeCategory::Flight;
  single.SyncToRank(Rank(1), Rank(2));
  // Read before the boost is given, so the later number must contain all 50 of it. The next rank
  // may add more, hence "at least".
  const int before = single.CurrentRankValue->DisplayedNumber();
  Give("LauncherFlightSpeedFlat", 50);
  single.SyncBoost(&Rank(2), Rank(3));
  auto& twofold = Layouts::Make<DoubleCatapultRankPanel>(Bossman::Get()->FlasherCanvas.Get());
  twofold.SyncToRank(Rank(1), Rank(2));
  twofold.SyncBoost(&Rank(2), Rank(3));
  // Gives the numbers time to finish counting up.
  Seconds(5.5);
  EXPECT_EQ(single.Header->Text(), "Flight");
  EXPECT_GE(single.CurrentRankValue->DisplayedNumber(), before + 50);
  EXPECT_EQ(twofold.CurrentSecondaryRankValue->DisplayedNumber(), 0);
  for (const SceneObject* panel : {&single.Object(), &twofold.Object()})
    EXPECT_EQ(FindBlemishes(*panel), std::vector<std::string>());
}

TEST_F(DormantUpgradesTest, TheThirdLaunchHasANarrowLuckySegment) {
  // Two casts lie behind the player, so the next launch is the third.
  Data().LifetimeCasts = 2;
  auto& segment = SceneObject::Create("Segment").Add<CatapultRotatorTarget>();
  segment.RollYourself(2);
  EXPECT_EQ(segment.BuffFilterName, "LuckSkillMulti");
  EXPECT_EQ(segment.BuffFilterValue, 70);
  // The segment stands at 120 degrees, and its edge lies between 120.5 and 121.
  EXPECT_TRUE(segment.IsInRange(120.5f));
  EXPECT_FALSE(segment.IsInRange(121));
  segment.Progress();
  // One step turns it back by 40/60 of a degree, from 120 to about 119.33.
  EXPECT_NEAR(segment.CurrentDegrees, 120 - 40.0 / 60, 0.01);

  // Held by Ref because the notice goes away by itself: after 4.1 seconds the Ref tests as empty,
  // where a plain reference would dangle.
  const Ref<SegmentNotification> notice =
      &Layouts::Make<SegmentNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice->GoForSegment(segment, 0.2f);
  EXPECT_EQ(notice->Object().Find<Label>()->Text(), "Super Luck Boost!");
  Seconds(4.1);
  EXPECT_FALSE(notice);
}

TEST_F(DormantUpgradesTest, ACastIsRatedByDepth) {
  // Each limit belongs to the higher rating: 579 is still a 5 and 580 a 6, 999 still a 6 and 1000
  // a 7.
  for (const auto& [depth, quality] : {std::pair{9, 1}, {10, 2}, {579, 5}, {580, 6}, {999, 6}, {1000, 7}})
    EXPECT_EQ(CastQualityCalcualtor::CalcualteQualityFor(depth), quality) << depth;
}

}  // namespace
}  // namespace omnira
