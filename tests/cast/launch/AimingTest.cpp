/*
 * Plays the aiming phase with real presses and releases. While the button is held, a line moves
 * towards a marker, and the distance between the two on release gives the rating. The tests
 * measure how long each rating can be had, what holding too long or letting go too early does, how
 * beginners are rated and guided, and how long the flight takes afterwards. Where an exact aim is
 * needed, CurrentYValue is written directly.
 */
#include <map>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/launch/FourthReeler.h"
#include "cast/records/ClinkAccuracy.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "shell/input/PlayerActivity.h"

namespace omnira {

class AimingTest : public GameFixture {
 protected:
  AimingTest() { Open("cast-ten"); }

  static FourthReeler& Cast() { return *FourthReeler::Get(); }
  static GameState State() { return PlayerActivity::CurrentState(); }
  // What letting go now would be worth.
  static ClinkAccuracy Aim() { return GetClinkAccuracyForYDiff(Cast().Aim->MarkerY(), Cast().CurrentYValue); }
};

TEST_F(AimingTest, ThereIsTimeForTheBestRatings) {
  std::map<ClinkAccuracy, int> frames;
  constexpr int Casts = 20;
  for (int cast = 0; cast < Casts; ++cast) {
    Player.Press("TheCastButton");
    EXPECT_EQ(State(), GameState::FourthReelerPrestretch);
    // Adds each frame to the rating that a release would earn in it; a rating not met before
    // starts at 0. The loop runs until the prestretch ends by itself, so the release below throws
    // nothing.
    for (; State() == GameState::FourthReelerPrestretch; Frames(1)) ++frames[Aim()];
    Player.Release();
    Seconds(0.3);
  }
  // Averaged over the 20 casts: 2.8 to 4.2 frames each, or 56 to 84 in total.
  EXPECT_NEAR(frames[ClinkAccuracy::Perfect] / double(Casts), 3.5, 0.7);
  EXPECT_NEAR(frames[ClinkAccuracy::Excellent] / double(Casts), 14, 4);
}

TEST_F(AimingTest, HoldingTooLongCostsNothing) {
  Player.Press("TheCastButton");
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 4));
  Player.Release();
  EXPECT_FALSE(PlayerActivity::IsCasting());
  // The opened game has 10 casts and 5 charges, so an aim that runs out is neither counted nor
  // paid for.
  EXPECT_EQ(Data().LifetimeCasts, 10);
  EXPECT_EQ(Data().PowerCharges, 5);
}

TEST_F(AimingTest, LettingGoTooEarlyMisses) {
  Player.Press("TheCastButton");
  Seconds(0.3);
  Player.Release();
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_EQ(Data().LifetimeCasts, 10);
}

TEST_F(AimingTest, TheFirstSevenCastsAreRatedMildly) {
  using enum ClinkAccuracy;
  // Mild applies with 6 casts done and Usual from 7 on. Being mild works both ways: Perfect drops
  // to Excellent, while OK and Bad rise to Good. A miss at 90 stays a miss.
  constexpr struct {
    float Distance;
    ClinkAccuracy Usual, Mild;
  } aims[] = {{0, Perfect, Excellent}, {5, Excellent, Excellent}, {10, Great, Great}, {20, Good, Good},
              {40, OK, Good},          {60, Bad, Good},           {90, Miss, Miss}};
  for (const auto& [distance, usual, mild] : aims) {
    Cast().CurrentYValue = Cast().Aim->MarkerY() + distance;
    for (const int casts : {6, 7}) {
      Data().LifetimeCasts = casts;
      EXPECT_EQ(Cast().Aim->RateAim(), casts < 7 ? mild : usual) << distance << " off, after " << casts;
    }
  }
}

TEST_F(AimingTest, WhoMissesTheFirstCastIsLedToItAgain) {
  for (const int casts : {0, 1, 2}) {
    Data().LifetimeCasts = casts;
    Player.Press("TheCastButton");
    Seconds(0.3);
    // The demo shown after the miss of the round before has to be gone while the button is held.
    ASSERT_FALSE(TutorialAreaHighligher::Get()->demo);
    Player.Release();
    EXPECT_EQ(TutorialAreaHighligher::Get()->demo, casts < 2) << casts;
    if (casts < 2) EXPECT_TRUE(Says("ArrowText", "1.")) << casts;
    Seconds(1);
  }
}

// However far the launcher throws at a level.
TEST_F(AimingTest, AFlightTakesAboutAsLongAtEveryDistance) {
  Data().LauncherQuality = int(Database::Get()->LauncherRanks.Size()) - 1;
  for (int level = 2; level <= 42; level += 8) {
    Data().CurrentAdvancementLevel = level;
    // Each throw costs a charge, so they are filled up again for each of the six levels.
    Data().PowerCharges = 5;
    Player.Press("TheCastButton");
    Cast().CurrentYValue = 100;
    ASSERT_TRUE(Cast().RequestExpandOut(RoboCastOptions{}));
    int frames = 0;
    for (; State() == GameState::FourthReelerExpanding; ++frames) Frames(1);
    EXPECT_GE(frames, 230) << Cast().MeterDistanceTarget << " m";
    EXPECT_LE(frames, 360) << Cast().MeterDistanceTarget << " m";
    Player.Release();
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }));
  }
}

TEST_F(AimingTest, EachRatingEndsAtItsBound) {
  using enum ClinkAccuracy;
  // A bound belongs to the worse rating: 1.99 away is still Perfect, 2 is already Excellent. It
  // holds on both sides of the marker.
  const struct {
    float Bound;
    ClinkAccuracy Within, AtIt;
  } bounds[] = {{2, Perfect, Excellent}, {8, Excellent, Great}, {16, Great, Good},
                {32, Good, OK},          {50, OK, Bad},         {80, Bad, Miss}};
  for (const auto& [bound, within, atIt] : bounds) {
    for (const float side : {-1.f, 1.f}) {
      EXPECT_EQ(GetClinkAccuracyForYDiff(100, 100 + side * (bound - 0.01f)), within);
      EXPECT_EQ(GetClinkAccuracyForYDiff(100, 100 + side * bound), atIt);
    }
  }
}

}  // namespace omnira
