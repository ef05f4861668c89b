#include <cmath>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/FourthReeler.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "shell/input/InputManager.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class CastTest : public GameFixture {
 protected:
  // A player who knows the game, with a launcher of 250 m and 25 m/s.
  CastTest() {
    Open("before-reset");
    Data().LifetimeCasts = 100;
    Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 1);
    Raise("LauncherDistanceFlat", 250,
          [] { return Stats().AdvancedFilterLauncherDistance(false, 0, false); });
    Raise("LauncherFlightSpeedFlat", 25, [] { return Stats().AdvancedFilterFlightSpeed(); });
    Give("ClinkAccuracyEnabledFlat", 1);
  }

  static BattlefieldFilter& Stats() { return *BattlefieldFilter::Get(); }
  static FourthReeler& Cast() { return *FourthReeler::Get(); }
  static GameState State() { return InputManager::Get()->CurrentState; }

  // Until the answer is as wanted.
  static void Raise(std::string_view flatTag, float wanted, float (*answer)()) {
    Give(flatTag, 0);
    const float without = answer();
    Give(flatTag, 100);
    Give(flatTag, 100 * (wanted - without) / (answer() - without));
    ASSERT_EQ(answer(), wanted);
  }

  // Lets go when the line is at 100.
  void Launch(ClinkAccuracy accuracy = ClinkAccuracy::Excellent) {
    Player.Press("TheCastButton");
    Cast().CurrentYValue = 100;
    ASSERT_TRUE(Cast().RequestExpandOut(RoboCastOptions{accuracy}));
    InputManager::Get()->CurrentState = GameState::FourthReelerExpanding;
    Player.Release();
  }
  // All that the hook can meet: the first node comes first.
  static void Meet(std::vector<ColumnOccupant> nodes) {
    auto& column = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
    column.clear();
    for (ColumnOccupant& node : nodes) {
      node.PerlinFreeze = true;
      column.push_back(std::make_shared<ColumnOccupant>(std::move(node)));
    }
  }
  static const ColumnOccupant& FirstNode() {
    return *WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants.front();
  }
  // Where the hook is seen.
  static float Depth() {
    return ColumnObserver::Get()->GetDynamicDepthForLinearPercentProgress(Cast().CurrentYValue /
                                                                          ColumnObserver::ObserverMaxY);
  }
  // Presses as soon as the hook is there.
  void PressAt(float depth) {
    ASSERT_TRUE(FramesUntil([=] { return Depth() >= depth; }));
    Press();
  }
  void Press() {
    Player.Press("TheCastButton");
    Player.Release();
  }
  void ComeHome() {
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 20));
  }
};

TEST_F(CastTest, AnEmptyCastComesHome) {
  Launch(ClinkAccuracy::Good);
  EXPECT_EQ(Cast().MeterDistanceTarget, 225);
  int outwards = 1;
  for (; Cast().CurrentYValue <= 600; ++outwards) Frames(1);
  EXPECT_NEAR(outwards, 271, 1);
  EXPECT_NEAR(Depth(), 225.2f, 0.2f);
  EXPECT_NEAR(Cast().HookPositionWithinMeterBeforeShenanigans, 224.8f, 0.2f) << "a frame earlier";
  int all = outwards;
  for (; State() != GameState::ViewingHome; ++all) Frames(1);
  EXPECT_NEAR(all, 380, 3);
  EXPECT_EQ(Data().LifetimeCasts, 101);
  EXPECT_EQ(Data().PowerCharges, 4);
  EXPECT_FALSE(Data().nPendingCatch);
  EXPECT_FALSE(Cast().DisplayParent->Object().Active());
}

TEST_F(CastTest, TheFirstOneOfARunIsGoodHoweverItIsAimed) {
  Data().SimpleStatCounters.Set("CastsThisOmnira", 0);
  Launch(ClinkAccuracy::Perfect);
  EXPECT_EQ(Cast().MeterDistanceTarget, 225);
  EXPECT_EQ(Counter("LIFETIME-PerfectLaunchCount"), 0);
}

TEST_F(CastTest, APressBringsHomeWhatIsLevelWithTheHook) {
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}, {.HomeDepth = 190, .WreckName = "Pirate"}});
  PressAt(150);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::ReturningFullHanded);
  EXPECT_EQ(State(), GameState::FourthReelerRetracting);
  EXPECT_EQ(FirstNode().WreckName, "Pirate") << "the other one stays";
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_FALSE(CatchController::Get()->PullablesCaught.empty());
  ASSERT_TRUE(Data().nPendingCatch);
  EXPECT_EQ(Counter("CatchesSinceLastShopVisit"), 1);
}

TEST_F(CastTest, AVainPressLocksTheNextOnes) {
  Launch();
  Meet({{.HomeDepth = 120, .WreckName = "Home"}, {.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(100);
  PressAt(120);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::Outkast);
  PressAt(200);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::ReturningFullHanded);
}

TEST_F(CastTest, TheWayHomeGivesASecondChance) {
  Launch();
  Meet({{.HomeDepth = 230, .WreckName = "Home"}});
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::FourthReelerRetracting; }));
  ASSERT_TRUE(FramesUntil([] {
    const auto& nodes = ColumnObserver::Get()->GoodOccupants;
    return !nodes.empty() && nodes.front()->IsInRangeOfHookAtYPos(Cast().CurrentYValue, 0);
  }));
  Press();
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::ReturningEmptyHanded);
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
}

TEST_F(CastTest, ClutchedWrecksRideOnAndComeHome) {
  Give("ClutchChanceFlat", 100);
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}, {.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(150);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::Outkast);
  ASSERT_EQ(Cast().MultiHookedVizes.size(), 1);
  EXPECT_TRUE(Cast().MultiHookedVizes.front()->Target->Clutched);
  PressAt(200);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::ReturningFullHanded) << "nothing is left to go on for";
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(Counter("TrovesPulled"), 2);
}

TEST_F(CastTest, NodesThatHelpLetTheHookFlyOn) {
  Launch();
  Meet({{.HomeDepth = 120, .SpecialIdentity = ColumnOccupantIdentity::Recharge},
        {.HomeDepth = 180, .SpecialIdentity = ColumnOccupantIdentity::Sonar}});
  PressAt(120);
  EXPECT_EQ(Data().PowerCharges, 5);
  PressAt(180);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::Outkast);
  ComeHome();
  EXPECT_EQ(Data().WaiterDefinitions.size(), 3) << "found by the sonar";
}

TEST_F(CastTest, AHookedShopEndsTheCast) {
  Data().SimpleStatCounters.Set("CatchesSinceLastShopVisit", 9);
  Launch();
  Meet({{.HomeDepth = 120, .SpecialIdentity = ColumnOccupantIdentity::GoldShop},
        {.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(120);
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::Idle);
  EXPECT_EQ(InputManager::Get()->CurrentState, GameState::HandlingSingleGuiPull);
  EXPECT_EQ(Counter("CatchesSinceLastShopVisit"), 0);
  EXPECT_EQ(Counter("ShopVisitsThisOmnira"), 1);
  EXPECT_EQ(Counter("LIFETIME-LastGoldShopOpenedAt"), 101);
  Seconds(0.5);
  Player.Tap("SimpleShop/CloseButton");
  EXPECT_EQ(InputManager::Get()->CurrentState, GameState::ViewingHome);
}

TEST_F(CastTest, AMapSteersOneCastForEachOfItsCharges) {
  auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Ice", .ChargesRemaining = 2});
  map->Mods.push_back({.Template = {.PrimaryTag = "GenericItemValuePercent"}, .RolledPrimaryValue = 50});
  map->MapOccupants.push_back(std::make_shared<ColumnOccupant>(
      ColumnOccupant{.HomeDepth = 150, .PerlinFreeze = true, .WreckName = "Ice"}));
  ThePlayer::Get()->PushHook(map);
  WreckColumnProvider::Get()->SyncUp();
  const double bonusBefore = Stats().GetComputed("GenericItemValuePercent", false);

  Launch();
  EXPECT_EQ(Data().PowerCharges, 5);
  EXPECT_EQ(map->ChargesRemaining, 1);
  EXPECT_EQ(Stats().GetComputed("GenericItemValuePercent", false) - bonusBefore, 50);
  ComeHome();
  Launch();
  EXPECT_TRUE(Data().MapStack.empty());
  EXPECT_EQ(Counter("CastsSinceLastGoldShop"), 10);
  PressAt(150);
  EXPECT_TRUE(map->MapOccupants.empty()) << "the catch leaves the map too";
}

TEST_F(CastTest, ThreePerfectCastsInARowAreRemembered) {
  for (int cast = 0; cast < 3; ++cast) {
    Launch(ClinkAccuracy::Perfect);
    Meet({});
    ComeHome();
  }
  EXPECT_EQ(Counter("LIFETIME-PerfectLaunchCount"), 3);
  EXPECT_EQ(Counter("LIFETIME-LastLTCWeDidThreePerfectLaunchesInARow"), 102);
}

// The last cast's bonuses would otherwise end those of the new one.
TEST_F(CastTest, BonusesOfACastEndBeforeTheNextOne) {
  Give("RainbowTrailForPerfectCastsEnabledFlat", 1);
  Launch(ClinkAccuracy::Perfect);
  ComeHome();
  Launch(ClinkAccuracy::Perfect);
  Seconds(2.5);
  EXPECT_TRUE(Data().ActiveBuffs.Find("PerfectCollector"));
}

TEST_F(CastTest, AMilestoneCountsWhenItArrives) {
  Data().SimpleStatCounters.Set("LIFETIME-LastMilestoneWreck", 1);
  Launch();
  ColumnOccupant milestone{.HomeDepth = 150, .WreckName = "Pirate"};
  milestone.IsMilestone = true;
  Meet({milestone});
  PressAt(150);
  EXPECT_EQ(Counter("LIFETIME-LastMilestoneWreck"), 1);
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(Counter("LIFETIME-LastMilestoneWreck"), 2);
}

}  // namespace omnira
