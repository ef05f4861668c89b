/*
 * Plays casts from the stretch through the flight to the pull and the return home, and checks what
 * a press does at each stage. Most tests use ThirdReeler and share ReleaseOnTheMark for the start
 * and ReelInAndHandle for the end, so they differ in what happens between the two. The last one
 * builds a ReelController of its own and sets its depths by hand. The time scale is shared by the
 * whole game: lessons nearly stop it, and several tests check that it is back at 1.
 */
#include <algorithm>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/dormant/GhostMeter.h"
#include "cast/dormant/ReelController.h"
#include "cast/dormant/ThirdReeler.h"
#include "columns/meter/WaiterController.h"
#include "columns/meter/WaiterDisplay.h"
#include "engine/ui/Layouts.h"
#include "shell/input/PlayerActivity.h"
#include "shell/screens/Bossman.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

class EarlierReelsTest : public GameFixture {
 protected:
  EarlierReelsTest() {
    Open("before-reset");
    Data().MapStack.clear();
  }

  static ThirdReeler& Reel() { return *ThirdReeler::Get(); }
  static GameState State() { return PlayerActivity::CurrentState(); }

  void ReleaseOnTheMark() {
    Reel().DoPreStretch();
    Frames(2);
    const auto isOnMark = [] {
      return Reel().GetClinkAccuracyForBooster(*Reel().Meter().InitialBooster) == ClinkAccuracy::Perfect;
    };
    // Asks for the accuracy until it is perfect, so the release doesn't hang on a fixed waiting
    // time.
    Player.WaitUntil(isOnMark, "the mark");
    Reel().Prefire();
    ASSERT_EQ(State(), GameState::HeadingOut);
  }

  void ReelInAndHandle() {
    // Only the way home is sped up. The pace has to be back at 1 before the waits that are counted
    // in seconds.
    Time::SetPace(200);
    Player.WaitUntil([] { return Reel().WriggleSpinLock; }, "the hook at home");
    Time::SetPace(1);
    // The same at home for each catch, though a pull may begin above 12 or with 8 at most.
    EXPECT_FLOAT_EQ(Reel().ReelVelocityMultiplier, 2.01f);
    Seconds(0.3);
    EXPECT_EQ(State(), GameState::Pulling);
    // The lock keeps the game in Pulling, as the wait above has shown. The test lifts it by hand,
    // and two frames later the cast has been handled.
    Reel().WriggleSpinLock = false;
    Frames(2);
    EXPECT_EQ(State(), GameState::ViewingHome);
    EXPECT_EQ(Reel().Meter().BoosterStore.size(), 3u);
  }
};

TEST_F(EarlierReelsTest, TheHookCatchesWhereItMeetsItsGhost) {
  const int casts = Data().LifetimeCasts, charges = Data().PowerCharges;
  ReleaseOnTheMark();
  EXPECT_FLOAT_EQ(Reel().TargetDistance, 1.2f * LauncherDistance());
  Seconds(0.3);
  // A press too early must neither turn the hook nor use up the attempt, since the second press
  // near the ghost still has to count.
  Reel().NotifyCatchAttempt();
  EXPECT_EQ(State(), GameState::HeadingOut) << "far from the ghost";

  Player.WaitUntil([] { return Reel().ScreenSpaceDiff > -8; }, "the ghost");
  Reel().NotifyCatchAttempt();
  EXPECT_EQ(State(), GameState::Pulling);
  EXPECT_GT(Reel().ReelVelocityMultiplier, 12);
  ReelInAndHandle();
  EXPECT_EQ(Data().LifetimeCasts, casts + 1);
  EXPECT_EQ(Data().PowerCharges, charges);
}

TEST_F(EarlierReelsTest, WithoutAPressTheCastEndsByItself) {
  Reel().DoPreStretch();
  EXPECT_EQ(State(), GameState::Prestretch);
  Player.WaitUntil([] { return State() == GameState::ViewingHome; }, "the end of the stretch");
  EXPECT_EQ(Time::Scale(), 1);

  ReleaseOnTheMark();
  Player.WaitUntil([] { return State() == GameState::Pulling; }, "the turn");
  // Nobody pressed, so the pull has to stay below the more than 12 that a catch at the ghost
  // gives.
  EXPECT_LE(Reel().ReelVelocityMultiplier, 8);
  ReelInAndHandle();
}

TEST_F(EarlierReelsTest, AWaiterCanBeCaughtOnTheWay) {
  WaiterController& waiters = *WaiterController::Get();
  for (int i = 0; i < 2; ++i) waiters.RollNewWaiterAndAdd();
  for (const auto& waiter : Data().WaiterDefinitions) waiter->Ready = true;
  ReleaseOnTheMark();
  const auto isAtWaiter = [] {
    return std::ranges::any_of(Reel().SupplementalBoosters, [](const auto& booster) {
      return booster->MyIdentity == ArrowBoosterIdentity::Waiter &&
             Reel().GetClinkAccuracyForBooster(*booster) >= ClinkAccuracy::Good;
    });
  };
  Player.WaitUntil(isAtWaiter, "the waiter");
  Reel().NotifyCatchAttempt();
  // Catching the waiter brings the ghost to where the hook is, and so ends the way out early.
  EXPECT_EQ(Reel().CurrentGhostDepth, Reel().CurrentHookDepth);
  ReelInAndHandle();
}

TEST_F(EarlierReelsTest, APressDuringTheCastBeginsNoSecondOne) {
  ReleaseOnTheMark();
  Reel().DoPreStretch();
  EXPECT_EQ(State(), GameState::HeadingOut);
  Player.WaitUntil([] { return State() == GameState::Pulling; }, "the turn");
  Reel().DoPreStretch();
  EXPECT_EQ(State(), GameState::Pulling);
  ReelInAndHandle();
}

TEST_F(EarlierReelsTest, TheFirstCastWaitsForBothPresses) {
  Data().LifetimeCasts = 0;
  Reel().DoPreStretch();
  // A lesson all but stops the time, so a scale below 0.01 tells that it has begun. The press it
  // waits for has to set the scale back to 1.
  Player.WaitUntil([] { return Time::Scale() < 0.01f; }, "the lesson of the release");
  Reel().Prefire();
  EXPECT_EQ(Time::Scale(), 1);
  Player.WaitUntil([] { return Time::Scale() < 0.01f; }, "the lesson of the catch");
  Reel().NotifyCatchAttempt();
  EXPECT_EQ(State(), GameState::Pulling);
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(EarlierReelsTest, TheFlightGoesOnAfterTheLessonOfTheSonar) {
  Data().LifetimeCasts = 33;
  Data().WaiterDefinitions.clear();
  Give("ScannerEnabledFlat", 1);
  ThePlayer::Get()->RegisterSimpleMaximumStat(Counters::CastsSinceLastSonar, 99);
  WaiterController::Get()->WaiterEligible = true;
  ReleaseOnTheMark();
  Player.WaitUntil([] { return Time::Scale() < 0.01f; }, "the sonar");
  Reel().NotifyCatchAttempt();
  Player.WaitUntil([] { return State() == GameState::Pulling; }, "the turn");
  Seconds(1);
  EXPECT_FALSE(Data().WaiterDefinitions.empty());
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(EarlierReelsTest, TheUnspooledLineIsReeledInAlongItsGauge) {
  auto& reel = Layouts::Make<ReelController>(Bossman::Get()->FlasherCanvas.Get());
  InteractiveDepthCounter& gauge = *reel.NewDepthCounter;
  gauge.FadeIn();
  gauge.SetDepth(true, 42.5f, 0, 40);
  // The depth of 42.5 appears as three digits, without its half.
  EXPECT_EQ(gauge.DepthText->Text(), "042");
  EXPECT_NEAR(gauge.HookImage->Object().LocalPosition().Y, -256.5, 0.01) << "at the end of the track";

  reel.BeginUnspool(30);
  reel.TargetDepth = 30;
  reel.CurrentGhostDepth = 30;
  // The hook is 4 short of the ghost, so the press only makes the reel wait for the clink. The
  // pull begins with the press at 30.
  reel.CurrentHookDepth = 26;
  reel.NotifyCatchAttempt();
  EXPECT_TRUE(reel.WaitingForClink);
  reel.CurrentHookDepth = 30;
  reel.NotifyCatchAttempt();
  EXPECT_EQ(State(), GameState::Pulling);
  Seconds(1);
  // After a second, 10 of the 30 are reeled in. The gauge stays in view until the line is home and
  // has faded out by 2.3 seconds.
  EXPECT_EQ(gauge.DepthText->Text(), "020");
  Seconds(1.3);
  EXPECT_EQ(gauge.FadeGroup->Alpha(), 0);
}

}  // namespace
}  // namespace omnira
