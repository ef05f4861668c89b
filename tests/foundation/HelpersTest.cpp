/*
 * Checks small helpers for numbers, the Omnira tier and the integer vector.
 */
#include <gtest/gtest.h>

#include "foundation/Helpers.h"
#include "foundation/dormant/IntVector2.h"
#include "state/records/PlayerData.h"

namespace omnira::Helpers {

TEST(HelpersTest, LerpsAndClamps) {
  EXPECT_EQ(DoubleLerp(10, 20, 0.5f), 15);
  // The factor is held at 1, so 7 gives the end value and doesn't run past it.
  EXPECT_EQ(DoubleLerp(10, 20, 7), 20);
  EXPECT_EQ(DoubleClamp(5, 0, 3), 3);
  // With the bounds the wrong way round, the lower one decides.
  EXPECT_EQ(DoubleClamp(5, 10, 0), 10);
}

TEST(HelpersTest, AreTheseFloatsWholeNumbers) {
  EXPECT_TRUE(AreTheseFloatsWholeNumbers({}));
  EXPECT_TRUE(AreTheseFloatsWholeNumbers({-3, 0}));
  EXPECT_FALSE(AreTheseFloatsWholeNumbers({1, 2.5f}));
}

TEST(HelpersTest, OmniraTierCountsOwnedHydras) {
  PlayerData data;
  // Names containing "Hydra" count only when their flag is true, so two of these four do.
  data.OmniraUpgradeStatus = {
      {"Hydra", true}, {"Second Hydra", true}, {"Hydra III", false}, {"Kraken", true}};
  EXPECT_EQ(CalculateOmniraTier(data), 2);
}

TEST(HelpersTest, IntVector2ClampsAndReadsAsText) {
  IntVector2 cell{3, -1};
  EXPECT_EQ(cell.Text(), "{3,-1}");
  cell.ClampAll(0, 2);
  EXPECT_EQ(cell, (IntVector2{2, 0}));
}

}  // namespace omnira::Helpers
