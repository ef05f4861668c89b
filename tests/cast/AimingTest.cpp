/*
 * Presses the cast button and lets go at different moments, to check how long each rating can be
 * had and that a hold that is too long or too short leaves the count of casts as it was. Each test
 * starts from the "cast-ten" state, with 10 casts in its record.
 */
#include <map>

#include "GameFixture.h"
#include "cast/FourthReeler.h"
#include "shell/InputManager.h"

namespace omnira {

class AimingTest : public GameFixture {
 protected:
  AimingTest() { Open("cast-ten"); }

  static FourthReeler& Cast() { return *FourthReeler::Get(); }
  static GameState State() { return InputManager::Get()->CurrentState; }
  // What letting go now would be worth.
  static ClinkAccuracy Aim() {
    return GetClinkAccuracyForYDiff(Cast().InitialBooster->Object().LocalPosition().Y, Cast().CurrentYValue);
  }
};

TEST_F(AimingTest, ThereIsTimeForTheBestRatings) {
  std::map<ClinkAccuracy, int> frames;
  constexpr int Casts = 20;
  for (int cast = 0; cast < Casts; ++cast) {
    Player.Press("TheCastButton");
    EXPECT_EQ(State(), GameState::FourthReelerPrestretch);
    // Rates the aim of each frame before the next one runs, until the stretching ends by itself
    // with the button still down.
    for (; State() == GameState::FourthReelerPrestretch; Frames(1)) ++frames[Aim()];
    Player.Release();
    Seconds(0.3);
  }
  // Averages per cast: over 20 casts there have to be 56 to 84 perfect frames in all, which is 2.8
  // to 4.2 a cast.
  EXPECT_NEAR(frames[ClinkAccuracy::Perfect] / float(Casts), 3.5f, 0.7f);
  EXPECT_NEAR(frames[ClinkAccuracy::Excellent] / float(Casts), 14, 4);
}

TEST_F(AimingTest, HoldingTooLongCostsNothing) {
  Player.Press("TheCastButton");
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 4));
  Player.Release();
  EXPECT_EQ(Cast().CurrentPhase, FourthReelerPhase::Idle);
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

}  // namespace omnira
