/*
 * Runs the bars over time and compares fill, level and the reports they send. The fixture collects
 * each level and tick in a list, so the order of the reports is checked as well. Begin starts a
 * bar that either runs through its levels or stops at each end until WrapGreenlit confirms it.
 */
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/Layouts.h"
#include "shell/widgets/MultilevelProgressBar.h"
#include "shell/widgets/SingleLevelProgressBar.h"

namespace omnira {

class ProgressBarsTest : public CanvasFixture {
 protected:
  ProgressBarsTest() {
    Bar.LevelUpReached.Add({&Bar, [this](int level) { Levels.push_back(level); }});
    Bar.OnTick.Add({&Bar, [this](int points) { Ticks.push_back(points); }});
  }
  // Breakpoints are totals, so the levels are 100, 150 and 200 points wide. A forced level of -1
  // leaves the choice to the points.
  void Begin(double points, bool waits, int forcedLevel = -1) {
    Bar.RequiresActiveLevelup = waits;
    Bar.InitWithBreakpoints({100, 250, 450}, points, forcedLevel);
  }
  float Fill() const { return Bar.TheMLPB().Value(); }

  MultilevelProgressBar& Bar = Layouts::Make<MultilevelProgressBar>(&Sheet);
  std::vector<int> Levels, Ticks;
};

TEST_F(ProgressBarsTest, ShowThePartOfALevel) {
  constexpr struct {
    double Points;
    int Level;
    float Fill;
  } Cases[] = {{0, 0, 0}, {120, 1, 20 / 150.f}, {250, 1, 1}, {251, 2, 1 / 200.f}, {450, 2, 1}, {9000, 2, 1}};
  for (const auto& each : Cases) {
    Begin(each.Points, false);
    EXPECT_EQ(Bar.CurrentBreakpointIndex, each.Level) << each.Points;
    EXPECT_FLOAT_EQ(Fill(), each.Fill) << each.Points;
  }
}

TEST_F(ProgressBarsTest, GoOnToTheNextLevelAtTheSamePace) {
  Begin(120, false);
  Bar.BoostAnimation(300);
  // The pace is 75 points a second, so the 130 points up to 250 take 1.73 seconds, just between
  // the two looks. After 2.3 seconds 292.5 is shown, and 300 is reached at 2.4.
  Seconds(1.7);
  EXPECT_TRUE(Levels.empty());
  Seconds(0.1);
  EXPECT_EQ(Levels, std::vector{2});
  Seconds(0.5);
  EXPECT_NEAR(Bar.DisplayedTotalPointValue, 120 + 75 * 2.3, 2);
  Seconds(0.2);
  EXPECT_EQ(Bar.DisplayedTotalPointValue, 300);
  EXPECT_EQ(Ticks.back(), 300);
}

TEST_F(ProgressBarsTest, WaitForThePlayer) {
  Begin(240, true);
  Bar.BoostAnimation(300);
  Seconds(1);
  EXPECT_EQ(Levels, std::vector{2});
  EXPECT_TRUE(Bar.AwaitingUserLevelUp);
  EXPECT_TRUE(Bar.ReadyToWrapParitcles->Active());
  // Held a tenth below the breakpoint, so the bar looks full but the level is not yet passed.
  EXPECT_DOUBLE_EQ(Bar.DisplayedTotalPointValue, 249.9);

  Bar.BoostAnimation(400);
  Seconds(1);
  EXPECT_DOUBLE_EQ(Bar.DisplayedTotalPointValue, 249.9);
  Bar.WrapGreenlit(400);
  EXPECT_EQ(Fill(), 0);
  Bar.WrapGreenlit();
  EXPECT_EQ(Bar.CurrentBreakpointIndex, 2) << "a second tap confirms nothing";
  Seconds(3);
  EXPECT_DOUBLE_EQ(Bar.DisplayedTotalPointValue, 400);

  // 130 points belong to level 1, but the forced level 0 makes the bar wait at once.
  Begin(130, true, 0);
  EXPECT_TRUE(Bar.AwaitingUserLevelUp) << "reached before, but not confirmed";
}

TEST_F(ProgressBarsTest, FinishAtOnce) {
  Begin(50, false);
  Bar.BoostAnimation(9000);
  Bar.ForceFinishAnimation();
  // Passes 100 and 250 on the way, and reports both. The last breakpoint opens no further level.
  EXPECT_EQ(Levels, (std::vector{1, 2}));
  EXPECT_EQ(Fill(), 1);

  Levels.clear();
  Begin(50, true);
  Bar.BoostAnimation(9000);
  Bar.ForceFinishAnimation();
  EXPECT_EQ(Levels, std::vector{1}) << "the next one waits for the player";
  EXPECT_DOUBLE_EQ(Bar.DisplayedTotalPointValue, 99.9);
}

TEST_F(ProgressBarsTest, TooLittleToSeeIsShownAtOnce) {
  Begin(120, false);
  // A gain of 2.9 points needs no frame to show, and the tick carries the whole part only.
  Bar.BoostAnimation(122.9);
  EXPECT_EQ(Ticks, std::vector{122});
  EXPECT_DOUBLE_EQ(Bar.DisplayedTotalPointValue, 122.9);
}

TEST_F(ProgressBarsTest, RunToOneTarget) {
  auto& bar = Layouts::Make<SingleLevelProgressBar>(&Sheet);
  bar.Init(30, 60);
  EXPECT_FLOAT_EQ(bar.TheMLPB().Value(), 0.5f);
  // The target lies beyond the end, so the fill runs from 0.5 to 1 in one second and is at 0.75
  // halfway.
  bar.BoostAnimation(90);
  Seconds(0.5);
  EXPECT_NEAR(bar.TheMLPB().Value(), 0.75f, 0.01f);
  Seconds(0.6);
  EXPECT_EQ(bar.TheMLPB().Value(), 1);
}

}  // namespace omnira
