/*
 * Checks what a player is credited with after an absence: gold, idle time, projects, charges, pets
 * and the season. StayAway lets time pass outside the game, and the results are read from the
 * LastAwaySummary of the clock controller and from Data(). Where runs are compared, the state is
 * kept as JSON and Begin restores it with the same random seed, so that only the length or the
 * number of absences differs.
 */
#include <algorithm>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "engine/scene/Random.h"
#include "engine/scene/Time.h"
#include "engine/store/Json.h"
#include "foundation/NumberTexts.h"
#include "pets/island/IslandManager.h"
#include "session/clock/TimedEventController.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/records/ActiveJob.h"

namespace omnira {

using Helpers::OneHour;

// A player after one Omnira reset, with pets that earn.
class TimeAwayTest : public GameFixture {
 protected:
  TimeAwayTest() {
    Open("before-reset");
    ResetOmnira(1);
  }

  // The same game with the same luck, as often as a test wants it. Time only passes in absence.
  void Begin(const std::string& save) {
    // The order matters. The save is read first so that Reopen starts from it, and LastSaveTime is
    // set to now so that the restart itself credits no absence.
    ReadJson(save, Data());
    Data().LastSaveTime = DateTime::Now();
    Reopen();
    // With pace zero the frame below takes no game time. What the restart and that frame still
    // changed is undone by reading the save again.
    Time::SetPace(0);
    Frames(1);
    ReadJson(save, Data());
    Random::Rules().Seed(3);
  }

  static TimedEventController& Clock() { return *TimedEventController::Get(); }
  static const AwaySummary& Summary() { return *Clock().LastAwaySummary; }
  static void ResetOmnira(int times) { Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", times); }
};

TEST_F(TimeAwayTest, IsToldInSteps) {
  const double idle = Data().TotalPassiveTime, gold = Data().BankedGold;
  StayAway(2 * OneHour);
  EXPECT_DOUBLE_EQ(Summary().AwayTime, 7200);
  EXPECT_EQ(Data().TotalPassiveTime, idle + 7200);
  EXPECT_GT(Summary().TotalGoldGenerated, 0);
  EXPECT_NEAR(Data().BankedGold, gold + Summary().TotalGoldGenerated, 0.01);

  const auto& checkpoints = Summary().SummaryCheckpoints;
  // Steps of 300 from 0 to 7200 make 25 checkpoints, the last at 24 * 300 = 7200. One more closes
  // the list at the same second and carries the total.
  ASSERT_EQ(checkpoints.size(), 26u);
  for (std::size_t i = 0; i < 25; ++i) EXPECT_EQ(checkpoints[i].CheckpointSeconds, 300. * double(i));
  EXPECT_EQ(checkpoints.back().CheckpointSeconds, 7200);
  EXPECT_EQ(checkpoints.back().CurrentGoldGenerated, Summary().TotalGoldGenerated);
  EXPECT_TRUE(std::ranges::is_sorted(checkpoints, {}, &AwayCheckpoint::CurrentGoldGenerated));
  EXPECT_FALSE(checkpoints.front().PetsArrivedThisCheckpoint.empty()) << "who was there already";
}

TEST_F(TimeAwayTest, TellsAlsoOfWhoCameInTheLastMinutes) {
  SendAllHome();
  // The pet is due after 180 seconds and the absence ends at 240, before the first step of 300.
  // Only the closing checkpoint can tell of the arrival.
  Data().TimeUntilNextWanderingPet = 3 * Helpers::OneMinute;
  StayAway(4 * Helpers::OneMinute);
  EXPECT_FALSE(Summary().SummaryCheckpoints.back().PetsArrivedThisCheckpoint.empty());
}

TEST_F(TimeAwayTest, CountsInFullUpToALimit) {
  // Away time is cut to 3 hours, but the project runs through all 10, which leaves 1 of its 11.
  Data().ProjectsInProgress = {std::make_shared<ActiveJob>("Tea", float(11 * OneHour))};
  const double idle = Data().TotalPassiveTime;
  StayAway(10 * OneHour);
  EXPECT_DOUBLE_EQ(Summary().AwayTime, 3 * OneHour);
  EXPECT_EQ(Data().TotalPassiveTime, idle + 3 * OneHour);
  EXPECT_NEAR(Data().ProjectsInProgress[0]->TimeRemaining, OneHour, 1) << "projects go on all the time";

  // The bonus is added to the limit: 3 + 2 = 5 hours of the 10 count.
  Give("MaxAwayTimeFlat", 2);
  StayAway(10 * OneHour);
  EXPECT_DOUBLE_EQ(Summary().AwayTime, 5 * OneHour);
}

TEST_F(TimeAwayTest, EarnsLessBeforeTheSecondReset) {
  const std::string save = ToJson(Data());
  // The reset count is set after Begin, which would otherwise overwrite it with the one in the
  // save. One reset earns half of what two earn, and none earns a fifth.
  const auto earned = [&](int resets) {
    Begin(save);
    ResetOmnira(resets);
    StayAway(OneHour / 4);  // all three end before the golden map comes, which takes luck
    return Summary().TotalGoldGenerated;
  };
  const double all = earned(2);
  EXPECT_GT(all, 0);
  EXPECT_NEAR(earned(1), all * 0.5, 0.01);
  EXPECT_NEAR(earned(0), all * 0.2, 0.01);
}

TEST_F(TimeAwayTest, IsNothingForBeginnersAndForClocksSetBack) {
  // Nine casts are too few for any summary, while ten get one even if the clock went back, with
  // zeros in it. The old summary is dropped first so that it can't pass for a new one.
  Data().LifetimeCasts = 9;
  Clock().LastAwaySummary.reset();
  Data().ActiveEvent = "SummerTwentyTwo";
  Data().PowerChargeGenerationCooldown = 100;
  StayAway(OneHour);
  EXPECT_FALSE(Clock().LastAwaySummary);
  EXPECT_NEAR(Data().PowerChargeGenerationCooldown, 100, 0.1);
  EXPECT_EQ(Data().ActiveEvent, "") << "the season is looked at all the same";

  Data().LifetimeCasts = 10;
  StayAway(-OneHour);
  EXPECT_EQ(Summary().AwayTime, 0);
  EXPECT_EQ(Summary().TotalGoldGenerated, 0);
}

TEST_F(TimeAwayTest, LeavesTheIncomeOfThoseWhoAreStillThere) {
  StayAway(4000);
  // The rate is kept before the recalculation. A catch-up that left a stale sum behind would show
  // as a difference.
  const double shown = PassiveIncome::Get()->PetGenerationRate;
  PassiveIncome::Get()->HardRecalculatePassiveRate();
  EXPECT_DOUBLE_EQ(shown, PassiveIncome::Get()->PetGenerationRate);
}

TEST_F(TimeAwayTest, OfAGenerationEndsSoon) {
  Loop().ToBackground();
  // The absence now counts from the default DateTime, so even a project of a million seconds, over
  // eleven days, is finished.
  Data().LastSaveTime = DateTime();
  Data().ProjectsInProgress = {std::make_shared<ActiveJob>("Tea", 1e6f)};
  Loop().ToForeground();
  EXPECT_LT(Data().ProjectsInProgress[0]->TimeRemaining, 0);
}

TEST_F(TimeAwayTest, CountsOnceAndWithoutAFrameInBetween) {
  const double idle = Data().TotalPassiveTime;
  for (int i = 0; i < 2; ++i) {
    Loop().ToBackground();
    WallClock::Fix(WallClock::Now() + OneHour);
    Loop().ToForeground();
    // The focus event follows the return at once and must not credit the same hour again: two
    // rounds give two hours, not four.
    Clock().OnFocus(true);
  }
  EXPECT_EQ(Data().TotalPassiveTime, idle + 2 * OneHour);
}

TEST_F(TimeAwayTest, IsTheSameInPieces) {
  Data().PowerCharges = 0;
  Data().PowerChargeGenerationCooldown = 120;  // runs out exactly between two pieces
  const std::string save = ToJson(Data());
  const auto play = [&](int pieces) {
    Begin(save);
    // 2.5 hours are 9000 seconds, so 75 pieces last 120 each, which is the cooldown. The whole
    // stays under the limit of 3 hours; beyond it, one long absence would be cut and many short
    // ones would not.
    for (int i = 0; i < pieces; ++i) StayAway(2.5 * OneHour / pieces);
    // The clock has moved on between the plays, so the save times differ and must not enter the
    // comparison.
    Data().LastSaveTime = {};
    PassiveIncome::Get()->HardRecalculatePassiveRate();
    return ToJson(Data());
  };
  const std::string whole = play(1);
  EXPECT_EQ(play(2), whole);
  EXPECT_EQ(play(75), whole);
}

TEST_F(TimeAwayTest, IsWelcomedUnlessAResetWasTheReason) {
  const auto isWelcomedAfter = [&](double seconds) {
    StayAway(seconds);
    Seconds(0.3);
    const bool isWelcomed = qzCanvasManager::Get()->IsLive();
    if (isWelcomed) Player.Tap("DismissButton");
    Seconds(0.3);
    return isWelcomed;
  };
  EXPECT_FALSE(isWelcomedAfter(299));
  EXPECT_TRUE(isWelcomedAfter(300));
  // The flag holds for one return: the first 301 seconds pass in silence, the next are welcomed.
  Clock().DontShowSummaryOnNextReturn = true;
  EXPECT_FALSE(isWelcomedAfter(301));
  EXPECT_TRUE(isWelcomedAfter(301));
}

TEST_F(TimeAwayTest, BringsASeasonAndTakesIt) {
  // Each day is reached by an absence measured from the present clock, so the dates have to be in
  // ascending order.
  const auto comeBackOn = [&](DateTime day) { StayAway(day - DateTime::Now()); };
  ResetOmnira(0);
  comeBackOn(DateTime::Local(2021, 12, 20));
  EXPECT_EQ(Data().ActiveEvent, "") << "the first run is without seasons";
  ResetOmnira(1);
  comeBackOn(DateTime::Local(2021, 12, 21));
  EXPECT_EQ(Data().ActiveEvent, "JinglesTwentyOne");
  comeBackOn(DateTime::Local(2022, 1, 9));
  EXPECT_EQ(Data().ActiveEvent, "JinglesTwentyOne");
  EXPECT_TRUE(Clock().JinglesMotesParent->Active());
  comeBackOn(DateTime::Local(2022, 1, 11));
  EXPECT_EQ(Data().ActiveEvent, "");
  EXPECT_TRUE(Clock().MotesParent->Active());
}

}  // namespace omnira
