/*
 * Lets the finger play whole games and judges them by what Story has gathered: runs, seconds,
 * screens, deeds, objects and heap. PlayToLastBiome carries two of the tests, one with nights and
 * restarts thrown in through Meanwhile, the other without a break and held to a pace. The other
 * two start from a state before the ascension, and walk through the days of a season. The limits
 * are set wide, as each game is a single roll of luck.
 */
#include <iostream>

#include "FingerFixture.h"
#include "events/season/SeasonalEventControllerBase.h"

namespace omnira {
namespace {

constexpr int LastProperBiome = 20;
constexpr double Minute = 60, Hour = 3600, Day = 24 * Hour;
constexpr double MostHours = 9;

// The shop's other tab, the projects, stays locked for everybody.
constexpr std::string_view ScreensOnTheWay[] = {"AdCard",
                                                "EggHatchAnimator",
                                                "FurnitureGui",
                                                "IdolBlessingGui",
                                                "MessageTickerMessage",
                                                "OmniraGui",
                                                "Perkflow",
                                                "PetInspectionGui",
                                                "PetInteractableSelectionGui",
                                                "RealtimePrestigeUpAnimator",
                                                "ReportCard",
                                                "SettingsGui",
                                                "StatGui",
                                                "TechnologyGui",
                                                "TicketMachineAnimator"};
// These are looked up as keys in Story.Done.Counts, so they must match the recorded deeds to the
// letter, or they count as never met.
constexpr std::string_view DeedsOnTheWay[] = {"bought a card in the shop",
                                              "bought a card in the collection",
                                              "bought from the merchant",
                                              "kept a map",
                                              "sold a map",
                                              "changed an outfit",
                                              "picked a favourite",
                                              "changed a favourite",
                                              "claimed a team",
                                              "claimed an achievement",
                                              "cracked the ticket machine",
                                              "finished a quiz",
                                              "twisted",
                                              "excised",
                                              "imbued",
                                              "sacrificed",
                                              "found something of a GoldGatherer",
                                              "found something of a FoodDropper",
                                              "found something of a MapDropper",
                                              "found something of a WorkoutDropper"};

// Hours of play, so they want an optimised build, and run only where OMNIRA_WHOLE_GAME is set. Any change
// makes another game of the same seed, so only what luck can't explain fails.
class WholeGameTest : public FingerFixture {
 protected:
  void SetUp() override {
#if __has_feature(address_sanitizer)
    // GTEST_SKIP returns from SetUp, so the finger's settings below are not reached.
    GTEST_SKIP() << "too slow under the sanitizers, where FirstRunTest stands in";
#endif
    if (!std::getenv("OMNIRA_WHOLE_GAME")) GTEST_SKIP() << "OMNIRA_WHOLE_GAME isn't set";
    Finger.SecondsOfRest = 8;
    Finger.SecondsOfReaction = 0.1;
    Finger.SecondsOfPatience = 6 * Minute;
  }

  void TearDown() override {
    // TearDown runs after a skip in SetUp too, when nothing has been played that could be told.
    if (IsSkipped()) return;
    std::cout << "slowest frame: " << Story.SlowestFrameSeconds * 1000 << " ms, at " << Story.SlowestFrame
              << "; " << Story.FramesOverLimit << " of " << Story.Frames << " over "
              << Chronicle::FrameLimitSeconds * 1000 << " ms\nminutes spent:";
    for (const auto& [screen, seconds] : Story.Screens)
      std::cout << ' ' << screen << ' ' << int(seconds / Minute);
    std::cout << "\ndeeds:";
    for (const auto& [deed, count] : Story.Done.Counts) std::cout << ' ' << deed << ' ' << count << ',';
    std::cout << '\n';
  }

  void PlayToLastBiome() {
    Launch();
    // Looks at the latest run alone; the depth of earlier runs doesn't count.
    const auto isThere = [this] { return Story.Runs.back().DeepestBiome >= LastProperBiome; };
    // Ends at the biome or after nine hours of the story's time, whichever comes first, so the
    // assertion below has to ask again which it was.
    PlayUntil([&] { return isThere() || Story.Seconds() > MostHours * Hour; }, 1500);
    // Printed and flushed before the assertion, so that a game that falls short still leaves its
    // seed and its table.
    std::cout << Story.Table() << "seed " << Seed << ": " << Story.Seconds() / Hour << " hours, "
              << Story.Runs.size() << " runs" << std::endl;
    // A failed ASSERT leaves only this method; a caller that must not go on has to look for the
    // fatal failure itself.
    ASSERT_TRUE(isThere()) << "the last biome is out of reach";

    // The second run is the first that begins with pets and furniture.
    const Chronicle::Run &second = Story.Runs.at(1), &last = Story.Runs.back();
    // Growth is measured over all runs since the second, not per run: if that had 400 objects, the
    // last may have 550, however many lie between. The peak may double, as it hangs more on what
    // happens in a run.
    EXPECT_LE(last.Objects, second.Objects + 150);
    EXPECT_LE(last.MostObjects, 2 * second.MostObjects);
    EXPECT_LE(last.HeapBytes, second.HeapBytes + 1'500'000);
  }

  // Gives the names instead of a count, so that comparing with "" prints what is missing when it
  // fails. Empty means that everything on both lists was met.
  std::string NeverMet() const {
    std::string missing;
    for (const std::string_view screen : ScreensOnTheWay)
      if (!Story.Screens.contains(std::string(screen))) missing += std::string(screen) + "; ";
    for (const std::string_view deed : DeedsOnTheWay)
      if (!Story.Done.Counts.contains(std::string(deed))) missing += std::string(deed) + "; ";
    return missing;
  }
};

TEST_F(WholeGameTest, IsPlayedToTheLastBiomeWithNightsAndRestarts) {
  Meanwhile = [this] {
    // The night is rolled for only on coming home, at 2 in 100. If it doesn't come, the rarer
    // restart, at 1 in 10,000, still gets its roll, so that one can strike in the middle of
    // anything.
    if (HasComeHome() && Life.Chance(0.02)) {
      Story.LookAway();
      StayAway(8 * Hour);
    } else if (Life.Chance(0.0001)) {
      // Half of the restarts come after a minute, the other half after ten hours.
      Relaunch(Life.Chance(0.5) ? Minute : 10 * Hour);
    }
  };
  // Without this a game that never got to the last biome would be played on for up to four more
  // hours.
  ASSERT_NO_FATAL_FAILURE(PlayToLastBiome());

  // The game goes on, and what luck has held back so far gets its chance: maps turn up late in a run.
  Finger.SecondsOfPatience = Hour;
  PlayCasts(10);
  // Counted from here, so the extra time is the same however long the way to the last biome was.
  const double end = Story.Seconds() + 4 * Hour;
  // Stops early once nothing is missing, but only at home. The lists are gone through only when
  // the finger is there, as the cheaper question comes first.
  PlayUntil([&] { return Story.Seconds() > end || (FingerPlayer::IsHome() && NeverMet().empty()); }, 1000);
  EXPECT_EQ(NeverMet(), "");
}

// The game is meant to take 3.5 to 7 hours and 6 to 12 runs, the first of them 35 to 70 minutes: `tools/pace`
// holds ten games against that.
TEST_F(WholeGameTest, KeepsItsPaceInOneSitting) {
  PlayToLastBiome();
  // Each bound lies below what is meant, to leave room for luck: 3 hours for 3.5, 5 runs for 6,
  // and 25 minutes for the 35 of the first run. The only limit above is the nine hours in
  // PlayToLastBiome.
  EXPECT_GE(Story.Seconds(), 3 * Hour);
  EXPECT_GE(Story.Runs.size(), 5);
  EXPECT_GE(Story.Runs.front().Seconds, 25 * Minute);
  EXPECT_GE(Story.Runs.front().Casts, 30) << "an Omnira reset before that buys next to nothing";
  EXPECT_LE(Story.Runs.front().LongestWatchedSeconds, Minute) << "no catch is meant to take above 40 s";
  for (const Chronicle::Run& run : Story.Runs) EXPECT_LE(run.LongestWaitSeconds, 20 * Minute);
}

// Only a player of the first league is asked to.
TEST_F(WholeGameTest, AnOldHandAscendsAndPlaysTheNewLifetimeThroughItsFirstReset) {
  Resume("before-ascension");
  Finger.SecondsOfPatience = 0;
  PlayUntil([] { return Data().timesAscended == 1; }, 3);
  Finger.SecondsOfPatience = 6 * Minute;
  PlayCasts(1);
  // The new lifetime must have lost what allowed the ascension, and begin again at a low level.
  EXPECT_FALSE(ThePlayer::Get()->IsEligibleForAscension());
  EXPECT_LT(Data().CurrentAdvancementLevel, 10);
  EXPECT_TRUE(Story.Done.Counts.contains("chose an heirloom"));

  // Compared with the count at this moment, so the test doesn't rely on the ascension having set
  // it to zero.
  const int resets = ThePlayer::Get()->GetOmniras();
  PlayUntil([resets] { return ThePlayer::Get()->GetOmniras() > resets; });
  PlayCasts(3);
}

TEST_F(WholeGameTest, ASeasonIsPlayedFromItsFirstDayUntilAfterItsLast) {
  // Days after 14 December 2021, with gaps from 3 to 9 and from 10 to 26, so that missed days are
  // part of the test. Day 26 is 9 January.
  constexpr int CastsADay = 8, Days[] = {0, 1, 2, 3, 9, 10, 26};
  Launch();
  PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
  PlayCasts(1);
  const auto comeBackOn = [this](int day) {
    SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 14, 7) + day * Day);
    Story.LookAway();
    // Even days come back through a restart, odd ones by staying away with the game open, so both
    // ways meet a changed date.
    day % 2 == 0 ? Relaunch(2 * Hour) : StayAway(2 * Hour);
    PlayCasts(CastsADay);
  };
  for (const int day : Days) {
    comeBackOn(day);
    ASSERT_NE(Data().ActiveEvent, "") << "day " << day;
  }
  // This is still day 26, the last visit within the season; the eight casts of a day may not be
  // enough to buy something.
  PlayUntil([this] { return Story.Done.Counts.contains("bought for jingles"); }, 100);
  EXPECT_GE(Data().HiddenObjectsFound.Size(), 3);
  // Seven visits, so at least seven times in all.
  EXPECT_GE(Story.Done.Counts["earned eXP"], std::ssize(Days));

  // 11 January, when the season has to be over and the event cleared from the record.
  comeBackOn(28);
  EXPECT_EQ(Data().ActiveEvent, "");
}

}  // namespace
}  // namespace omnira
