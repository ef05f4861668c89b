/*
 * Pins down the numbers behind the launcher: what a rank costs and teaches, when levels and
 * breakpoints are reached, and how speed, value and distance are put together and capped. The
 * tests call LauncherRules directly on one opened save and build their expectations from the rank
 * and level found there, so they read the player's data before they change it.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/records/Counters.h"
#include "upgrades/launcher/LauncherRules.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/ExperienceLevel.h"

namespace omnira {
namespace {

class LauncherRulesTest : public GameFixture {
 protected:
  LauncherRulesTest() { Open("cast-ten"); }
};

TEST_F(LauncherRulesTest, ARankCostsItsReducedPriceAndTeachesTheLauncher) {
  Give("GenericUpgradeCostPercent", 20);
  Data().BankedGold = 1e6;
  // Taken as values before the purchase, because Buy changes both.
  const int rank = Data().LauncherQuality, experience = Data().CurrentLauncherExperience;
  const CatapultRank& next = *LauncherRules::NextRank();
  EXPECT_EQ(next.Level, rank + 1);
  LauncherRules::Buy(next);
  EXPECT_EQ(Data().LauncherQuality, rank + 1);
  // The 20 percent comes off the price: a rank listed at 1,000 gold would take 800.
  EXPECT_NEAR(Data().BankedGold, 1e6 - 0.8 * next.GoldCost, 1e-6);
  EXPECT_EQ(Data().CurrentLauncherExperience, experience + next.ExperienceGain);
}

TEST_F(LauncherRulesTest, ALevelAndABreakpointAreReachedOnTheirNumbers) {
  // The two limits work differently. Experience equal to the threshold is still level 1 and one
  // more makes it 2, whereas a breakpoint is passed as soon as its number is reached.
  const int first = int(LauncherRules::LevelThresholds()[1]);
  Data().CurrentLauncherExperience = 0;
  LauncherRules::GainExperience(first);
  EXPECT_EQ(Data().CurrentLauncherExperienceLevel, 1);
  LauncherRules::GainExperience(1);
  EXPECT_EQ(Data().CurrentLauncherExperienceLevel, 2);

  const ExperienceBreakpoint& breakpoint = LauncherRules::NextBreakpoint();
  Data().CurrentLauncherExperience = breakpoint.BreakpointRequiredNumber - 1;
  EXPECT_EQ(&LauncherRules::NextBreakpoint(), &breakpoint);
  Data().CurrentLauncherExperience = breakpoint.BreakpointRequiredNumber;
  EXPECT_EQ(LauncherRules::NextBreakpoint().BreakpointID, breakpoint.BreakpointID + 1);
}

TEST_F(LauncherRulesTest, OnlyTheFirstBreakpointGrowsOld) {
  // One performed Omnira makes breakpoint 1 old news but leaves breakpoint 2 as it was.
  const ExperienceBreakpoint first{.BreakpointID = 1}, second{.BreakpointID = 2};
  EXPECT_TRUE(LauncherRules::IsNews(first));
  ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  EXPECT_FALSE(LauncherRules::IsNews(first));
  EXPECT_TRUE(LauncherRules::IsNews(second));
}

TEST_F(LauncherRulesTest, AHybridBonusCountsForAllThatItCanDo) {
  const Database& database = *Database::Get();
  const int level = Data().CurrentLauncherExperienceLevel;
  const int speed = ThePlayer::Get()->GetAdvancementLevel().BaseReelSpeed +
                    database.ExperienceLevelLookup.At(level)->BaseSpeed + 6;
  // The ranked value is cut to a whole number before it is added.
  const int value = database.ExperienceLevelLookup.At(level)->BaseValue +
                    int(database.LauncherRanks.At(Data().LauncherQuality)->ValueRankedValue);
  const int distance = LauncherRules::UncappedDistance();
  // The first pass changes nothing and the second doubles each figure, so a speed of 30 would
  // become 60. The distance may be off by one, because the figure it is compared with was already
  // a whole number.
  for (const int percent : {0, 100}) {
    Give("LauncherHybridPercent", percent);
    EXPECT_EQ(LauncherRules::Speed(), speed * (100 + percent) / 100);
    EXPECT_EQ(LauncherRules::BoxValuePercent(), value * (100 + percent) / 100);
    EXPECT_NEAR(LauncherRules::UncappedDistance(), distance * (100 + percent) / 100, 1);
  }
}

TEST_F(LauncherRulesTest, TheIslandLevelCapsTheThrow) {
  // Meant to push the throw well past the cap. The last check confirms that it did, since
  // otherwise the cap would not have been at work.
  Give("LauncherDistanceFlat", 1e5);
  EXPECT_EQ(LauncherRules::Distance(), LauncherRules::DistanceCap());
  EXPECT_EQ(LauncherRules::DistanceCap(), int(ThePlayer::Get()->GetAdvancementLevel().MaxLaunch));
  EXPECT_GT(LauncherRules::UncappedDistance(), LauncherRules::DistanceCap());
}

}  // namespace
}  // namespace omnira
