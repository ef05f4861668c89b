/*
 * Compares what an absence earns with the game hidden and with it closed, and checks the pace at
 * which the welcome replays a long absence.
 */
#include "GameFixture.h"
#include "foundation/definitions/Database.h"
#include "session/clock/AwayGui.h"
#include "session/clock/TimedEventController.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

using ClosedOrHiddenTest = GameFixture;

TEST_F(ClosedOrHiddenTest, ABonusThatEndsMeanwhilePaysNoLonger) {
  const auto earnedIn = [](auto absence) {
    // The bonus lasts 1 second of the 600. If it paid to the end, the closed game would earn many
    // times more than the limit of 5 * hidden allows.
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Brief",
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = 1,
                                            .FilterTag = "GeneratorOutputMulti",
                                            .FilterValue = 100});
    absence();
    return TimedEventController::Get()->LastAwaySummary->TotalGoldGenerated;
  };
  Open("late-game");
  const double hidden = earnedIn([this] { StayAway(600); });
  const double closed = earnedIn([this] { Reopen(600); });
  ASSERT_GT(hidden, 0);
  EXPECT_LT(closed, 5 * hidden);
}

TEST_F(ClosedOrHiddenTest, TheWelcomeShowsWhoCameLastAndTakesItsTime) {
  Open("late-game");
  AwaySummary summary{.AwayTime = 30'000, .TotalGoldGenerated = 1};
  // 101 checkpoints, 300 seconds apart, reach exactly 30'000, and Egghog comes with the last. At
  // 6000 seconds in one that is after 5 seconds, so it is missing at 5 and there at 5.6.
  for (int i = 0; i <= 100; ++i) summary.SummaryCheckpoints.push_back({300.0 * i});
  summary.SummaryCheckpoints.back().PetsArrivedThisCheckpoint = {&Database::Get()->GetPetByName("Egghog")};
  TimedEventController::Get()->LastAwaySummary = summary;
  AwayGui::Get()->ShowAwayInfo();
  const auto hasCome = [] { return !AwayGui::Get()->Object().Child("Beach/PABParent")->Children().empty(); };
  Seconds(5);
  EXPECT_FALSE(hasCome()) << "6000 seconds pass in one";
  Seconds(0.6);
  EXPECT_TRUE(hasCome());
}

}  // namespace omnira
