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

}  // namespace
}  // namespace omnira
