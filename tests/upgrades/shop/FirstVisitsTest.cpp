/*
 * Checks two rules for a new player's shop visits: what must be bought before leaving, and how
 * much gold a lesson adds.
 */
#include "state/PlayerFixture.h"
#include "upgrades/shop/FirstVisits.h"

namespace omnira {
namespace {

class FirstVisitsTest : public PlayerFixture {};

TEST_F(FirstVisitsTest, WhatANewPlayerHasToBuy) {
  using enum FirstVisits::ToBuy;
  Begin();
  const struct {
    int Casts, Rank, Ascensions;
    // Both ends of each span are listed: cast 25 still counts and 26 does not, and one ascension
    // ends it all.
    FirstVisits::ToBuy ToBuy;
  } cases[] = {{1, 0, 0, Nothing},  {2, 3, 0, Ranks},   {2, 4, 0, Nothing},  {2, 3, 1, Nothing},
               {3, 0, 0, Nothing},  {5, 0, 0, Nothing}, {6, 9, 0, Anything}, {25, 9, 0, Anything},
               {26, 0, 0, Nothing}, {10, 0, 1, Nothing}};
  for (const auto& [casts, rank, ascensions, toBuy] : cases) {
    Data().LifetimeCasts = casts;
    Data().LauncherQuality = rank;
    Data().timesAscended = ascensions;
    EXPECT_EQ(FirstVisits::WhatIsToBuy(), toBuy) << "cast " << casts << ", rank " << rank;
  }
}

TEST_F(FirstVisitsTest, ALessonsGoldIsHandedOutOnceACast) {
  Begin();
  const struct {
    int Cast;
    // The rows run in order and share the record of the last handout, so the second visit at cast
    // 4 gets nothing.
    double Before, After;
    int Ascensions = 0;
  } visits[] = {{3, 10, 10},     {4, 100, 240},   {4, 10, 10},      {5, 10, 10}, {6, 10, 2800},
                {8, 9000, 9000}, {12, 10, 10, 1}, {12, 5000, 5000}, {12, 10, 10}};
  for (const auto& [cast, before, after, ascensions] : visits) {
    Data().LifetimeCasts = cast;
    Data().timesAscended = ascensions;
    Data().BankedGold = before;
    FirstVisits::HandOutGold();
    EXPECT_EQ(Data().BankedGold, after) << "cast " << cast << " with " << before;
  }
  // Sets the record back to cast 8, so that the gold for cast 12 is due once more and lifts 10 to
  // 4000.
  Player().SetSimpleStat("LIFETIME-LessonGoldHandedOutAt", 8);
  FirstVisits::HandOutGold();
  EXPECT_EQ(Data().BankedGold, 4000);
}

}  // namespace
}  // namespace omnira
