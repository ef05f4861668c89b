/*
 * Checks what one frame does and in which order, how leaving, returning and quitting are told, and
 * how scaled time differs from real time. A Witness appends a word to the static Seen at each call
 * it gets, so a test compares one string with the expected order. The fixture spends one frame
 * before each test and then clears Seen, which keeps the words of that first frame out.
 */
#include <string>

#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

// Writes down in which order things happen, and when the program comes and goes.
class Witness : public Component {
 public:
  static inline std::string Seen;
  static inline double Left, Back;

  void OnStep() override { Seen += "step "; }
  void OnLateStep() override { Seen += "late "; }
  void OnFocus(bool gained) override {
    Seen += gained ? "back " : "left ";
    (gained ? Back : Left) = WallClock::Now();
  }
  Routine Walk() {
    while (true) {
      co_await NextFrame{};
      Seen += "routine ";
    }
  }
};

class FrameLoopTest : public EngineFixture {
 protected:
  FrameLoopTest() {
    Frames(1);
    Witness::Seen.clear();
  }
  Witness& TheWitness = SceneObject::Create("Witness").Add<Witness>();
};

}  // namespace

TEST_F(FrameLoopTest, AFrameHasItsOrder) {
  Loop().Input.push_back([] { Witness::Seen += "input "; });
  Loop().Late.push_back([] { Witness::Seen += "later "; });
  Loop().Draw.push_back([] { Witness::Seen += "draw "; });
  // Start runs Walk up to its first wait, so the word comes from the frame and not from this call.
  TheWitness.Start(TheWitness.Walk());
  tween::Wait(&TheWitness, 1).OnStep({&TheWitness, [] { Witness::Seen += "tween "; }});
  Frames(1);
  EXPECT_EQ(Witness::Seen, "input step routine tween late later draw ");
}

TEST_F(FrameLoopTest, TheBackgroundStopsTheLoopAndCostsNoTime) {
  const double before = Time::Real();
  Loop().ToBackground();
  Frames(5);
  WallClock::Fix(WallClock::Now() + 3600);
  Loop().ToForeground();
  EXPECT_EQ(Witness::Seen, "left back ");
  // Step is handed an hour, yet real time moves on by less than 0.02, just above a sixtieth of a
  // second (0.0167).
  Loop().Step(3600);
  EXPECT_EQ(Witness::Seen, "left back step late ");
  EXPECT_LT(Time::Real() - before, 0.02);
}

TEST_F(FrameLoopTest, AClosedLidIsAnAbsenceFromWhereItBegan) {
  const double closed = WallClock::Now();
  WallClock::Fix(closed + 3 * 3600);
  Frames(1);
  EXPECT_EQ(Witness::Seen, "left back step late ");
  // Left holds the time before the jump, although the loop notices it three hours later.
  EXPECT_EQ(Witness::Left, closed);
  EXPECT_NEAR(Witness::Back, closed + 3 * 3600, 1);

  Witness::Seen.clear();
  WallClock::Fix(closed);  // a player sets the clock back
  Frames(1);
  EXPECT_EQ(Witness::Seen, "step late ");
}

TEST_F(FrameLoopTest, QuittingEndsTheFrameAndLeavesFirst) {
  // Quit comes during the first of the five frames: that one still reaches its late step, and the
  // other four do nothing.
  TheWitness.AfterFramesEvenIfHidden(1, [this] { Loop().Quit(3); });
  Frames(5);
  EXPECT_EQ(Witness::Seen, "step late left ");
  EXPECT_EQ(Loop().ExitCode(), 3);
}

TEST_F(FrameLoopTest, QuittingInTheBackgroundLeavesOnlyOnce) {
  Loop().ToBackground();
  Loop().Quit();
  EXPECT_EQ(Witness::Seen, "left ");
  EXPECT_EQ(Loop().ExitCode(), 0);
}

TEST_F(FrameLoopTest, ScaledTimeStandsStillAtScaleZero) {
  Time::SetPace(0);
  const double scaled = Time::SinceSceneLoad(), real = Time::Real();
  Seconds(1);
  EXPECT_EQ(Time::Delta(), 0);
  EXPECT_EQ(Time::SinceSceneLoad(), scaled);
  EXPECT_NEAR(Time::Real() - real, 1, 1e-6);
}

TEST_F(FrameLoopTest, TheSlowestWhoHoldsTheTimeCounts) {
  TimeHold lesson = Time::Hold(0.1f);
  {
    // The lowest hold counts: 0 out of 0.1, 0 and 0.5, then 0.1 again once these two end with the
    // block.
    const TimeHold stop = Time::Hold(0), slowMotion = Time::Hold(0.5f);
    EXPECT_EQ(Time::Scale(), 0);
  }
  EXPECT_EQ(Time::Scale(), 0.1f) << "who ends first leaves the others theirs";
  lesson = nullptr;
  EXPECT_EQ(Time::Scale(), 1);
}

}  // namespace engine
