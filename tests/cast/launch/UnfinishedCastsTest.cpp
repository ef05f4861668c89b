/*
 * Ends the game at some moment of a cast, starts it again and checks what the player finds. A hook
 * still flying out empty is undone: charge, cast count, buffs and map charges return to what they
 * were. A hook that holds something, or has already turned back, counts as thrown, and what it
 * holds is opened after the start. Each test sets the scene, ends the game through EndAndStart and
 * reads the restored data, once for each kind of ending.
 */
#include <memory>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastFixture.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "missions/lessons/HomecomingLessons.h"
#include "state/records/Buff.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

// How a game ends while the hook is out.
enum class End { Quits, IsKilledInTheBackground, Crashes };

class UnfinishedCastsTest : public CastFixture, public testing::WithParamInterface<End> {
 protected:
  // The long cooldown keeps charges from growing back during a test, so 3 means the throw was
  // undone and 2 that it was paid for.
  UnfinishedCastsTest() {
    Data().PowerCharges = 3;
    Data().PowerChargeGenerationCooldown = 100;
    Data().MapStack.clear();
    Give("MapsEnabledFlat", 0);
  }
  // Quitting goes through Reopen alone. A kill comes after five seconds away and a crash without
  // any absence before it; both let pending saves finish before the new start.
  void EndAndStart() {
    Frames(1);  // what was asked for is saved
    if (GetParam() == End::Quits) return Reopen();
    if (GetParam() == End::IsKilledInTheBackground) StayAway(5);
    SaveGameManager::Get()->FinishSaving();
    StartAgain();
    Open();
  }
  void ThrowInVain() {
    Launch();
    Meet({});
  }
  // Expects one of the 3 charges spent and one cast added to the 100 the fixture starts with.
  void ExpectCatch() {
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
    EXPECT_FALSE(CatchController::Get()->PullablesCaught.empty());
    EXPECT_EQ(Data().PowerCharges, 2);
    EXPECT_EQ(Data().LifetimeCasts, 101);
  }
  static std::shared_ptr<TreasureMap> PushMap(int charges) {
    auto map = std::make_shared<TreasureMap>(
        TreasureMap{.MapTypeName = "Ice", .TotalCharges = 3, .ChargesRemaining = charges});
    ThePlayer::Get()->PushHook(map);
    WreckColumnProvider::Get()->SyncUp();
    return map;
  }
};

INSTANTIATE_TEST_SUITE_P(HoweverItEnds, UnfinishedCastsTest,
                         testing::Values(End::Quits, End::IsKilledInTheBackground, End::Crashes));

// Two seconds in, the hook is still flying out and has spent a charge. The restart must give that
// back, keep both waiters, and leave the second one all its 900 metres to go.
TEST_P(UnfinishedCastsTest, AHookThatFliesOutWithNothingWasNeverThrown) {
  const int casts = Counter("CastsThisOmnira");
  Data().WaiterDefinitions = {std::make_shared<WaiterDefinition>(WaiterDefinition{.Ready = true}),
                              std::make_shared<WaiterDefinition>(WaiterDefinition{.MetersRemaining = 900})};
  ThrowInVain();
  Seconds(2);
  ASSERT_EQ(Data().PowerCharges, 2);
  EndAndStart();
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_EQ(Data().PowerCharges, 3);
  EXPECT_EQ(Data().LifetimeCasts, 100);
  EXPECT_EQ(Counter("CastsThisOmnira"), casts);
  ASSERT_EQ(Data().WaiterDefinitions.size(), 2u);
  EXPECT_EQ(Data().WaiterDefinitions[1]->MetersRemaining, 900);
}

// It took kilometres to come, and is there for a few casts.
TEST_P(UnfinishedCastsTest, ASonarBoxIsThereOnceUntilItIsCaught) {
  // A box either waits among the definitions or already sits in the column. Adding both shows a
  // lost box as 0 and a doubled one as 2.
  const auto boxes = [] {
    return Data().WaiterDefinitions.size() +
           std::ranges::count_if(WreckColumnProvider::Get()->MainWreckColumn->LiveOccupants,
                                 [](const auto& node) { return node->fromWaiter; });
  };
  const auto comeHome = [this] { return FramesUntil([] { return State() == GameState::ViewingHome; }, 60); };
  Data().WaiterDefinitions = {std::make_shared<WaiterDefinition>(WaiterDefinition{.Ready = true})};
  Reopen();
  for (const double seconds : {0.3, 2.5}) {
    SCOPED_TRACE(seconds);
    Launch();
    Seconds(seconds);
    EndAndStart();
    EXPECT_EQ(boxes(), 1u) << "it was never thrown";
  }
  // This throw runs to its end, so it is not undone, yet the box must outlast the restart.
  Launch();
  ASSERT_TRUE(comeHome());
  Seconds(3);
  ASSERT_EQ(Data().SonarBoxes.size(), 1u);
  EndAndStart();
  ASSERT_EQ(boxes(), 1u) << "the hook missed it";

  Launch();
  const auto box = Data().SonarBoxes.at(0);
  WreckColumnProvider::Get()->MainWreckColumn->LiveOccupants = {box};
  PressAt(float(box->HomeDepth));
  ASSERT_EQ(Cast().MultiHookedVizes.size(), 1u);
  EndAndStart();
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(boxes(), 0u);
}

// A perfect launch adds PerfectCollector and sets the size buff from 7 to 1. Undoing the cast has
// to remove the one and bring back the other's old value.
TEST_P(UnfinishedCastsTest, SoItBringsNoBonusAndTakesNone) {
  Give("RainbowTrailForPerfectCastsEnabledFlat", 1);
  Give("TroveYSizePerfectConditionalAmountFlat", 10);
  const auto sizeBonus = [] { return Data().ActiveBuffs.At("PerfectTroveSize")->ExpiryValue; };
  Stats().RegisterBuff({.BuffIdentifier = "PerfectTroveSize", .ExpiryValue = 7, .FilterTag = "noop"});
  Launch(ClinkAccuracy::Perfect);
  Meet({});
  ASSERT_TRUE(Data().ActiveBuffs.Has("PerfectCollector"));
  ASSERT_EQ(sizeBonus(), 1);
  EndAndStart();
  EXPECT_FALSE(Data().ActiveBuffs.Has("PerfectCollector"));
  EXPECT_EQ(sizeBonus(), 7);
}

TEST_P(UnfinishedCastsTest, AMapHasItsChargeAgain) {
  // 1 is the edge case: the throw spends the map's last charge, and the map itself must be on the
  // stack again.
  for (const int charges : {2, 1}) {
    SCOPED_TRACE(charges);
    Data().MapStack.clear();
    PushMap(charges);
    ThrowInVain();
    Seconds(1);
    EndAndStart();
    ASSERT_EQ(Data().MapStack.size(), 1u);
    EXPECT_EQ(Data().MapStack[0]->ChargesRemaining, charges);
    EXPECT_EQ(Data().PowerCharges, 3);
  }
}

TEST_P(UnfinishedCastsTest, WhatHangsOnTheHookIsCaught) {
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}});
  PressAt(150);
  EndAndStart();
  ExpectCatch();
}

// Without the egg of the fifth cast no fight could ever be won.
TEST_P(UnfinishedCastsTest, TheFirstCatchesHoldWhatTheLessonsNeed) {
  // Four casts are behind, so this launch is the fifth. The flush comes while the box is on the
  // hook, and the egg must still be in the catch exactly once.
  Data().LifetimeCasts = 4;
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}});
  PressAt(150);
  ThePlayer::Get()->ForceFlush(false);  // as who looks into the shop
  EndAndStart();
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  const auto hasEgg = [](const auto& box) {
    return std::ranges::count(box->HintedBackreference->items, "Garden Egg") == 1;
  };
  EXPECT_TRUE(std::ranges::any_of(CatchController::Get()->PullablesCaught, hasEgg));
}

TEST_P(UnfinishedCastsTest, WhatWasClutchedIsCaught) {
  Give("ClutchChanceFlat", 100);
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}, {.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(150);
  // Still expanding after the press, the hook flies on with the first box in hand, so it is no
  // longer an empty one.
  ASSERT_EQ(State(), GameState::FourthReelerExpanding);
  EndAndStart();
  ExpectCatch();
}

TEST_P(UnfinishedCastsTest, ASecondChanceIsCaught) {
  TakeSecondChance();
  EndAndStart();
  ExpectCatch();
}

// Once the hook retracts, the throw stands: the charge stays spent, the cast counts, and a buff
// with one cast left must run out too.
TEST_P(UnfinishedCastsTest, AHookThatTurnedWithNothingWasAMiss) {
  ThrowInVain();
  Stats().RegisterBuff({.BuffIdentifier = "OneCast", .ExpiryValue = 1, .FilterTag = "noop"});
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::FourthReelerRetracting; }));
  EndAndStart();
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_EQ(Data().PowerCharges, 2);
  EXPECT_EQ(Data().LifetimeCasts, 101);
  Seconds(3);
  EXPECT_FALSE(Data().ActiveBuffs.Has("OneCast"));
}

// The very first one comes again, until it has caught something.
TEST_P(UnfinishedCastsTest, TheGoldenMapIsNotLost) {
  ThePlayer::Get()->SetSimpleStat("LIFETIME-GoldenMapPulls", 0);
  // Before the turn the throw is undone, after it the throw is a miss. The map has to be back on
  // the stack either way.
  for (const bool hasTurned : {false, true}) {
    SCOPED_TRACE(hasTurned);
    Data().MapStack.clear();
    ThePlayer::Get()->PushHook(TreasureMapGenerator::GenerateGoldenMap());
    WreckColumnProvider::Get()->SyncUp();
    ThrowInVain();
    if (hasTurned) ASSERT_TRUE(FramesUntil([] { return State() == GameState::FourthReelerRetracting; }));
    EndAndStart();
    ASSERT_EQ(Data().MapStack.size(), 1u);
    EXPECT_TRUE(Data().MapStack[0]->IsGoldenSpecial);
    EXPECT_FALSE(HomecomingLessons::Get()->GoldenReminderFlag) << "the next one is there";
  }
}

}  // namespace omnira
