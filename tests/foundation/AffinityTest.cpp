/*
 * Pins the multipliers and coloured labels of affinity levels, looked up by name or by level.
 */
#include <gtest/gtest.h>
#include <stdexcept>

#include "foundation/Affinity.h"

namespace omnira::Helpers {

TEST(AffinityTest, MultipliesLove) {
  const OrderedMap<std::string, AffinityLevel> levels = {{"Soap", AffinityLevel::OK},
                                                         {"Rum", AffinityLevel::Perfect}};
  EXPECT_EQ(GetMultiplierForAffinityLevel(levels, "Soap"), 0.8f);
  EXPECT_EQ(GetMultiplierForAffinityLevel(levels, "Rum"), 1.5f);
  // A name missing from the map gives the neutral factor 1, whereas a level outside the known ones
  // throws. The label of such a level doesn't throw but falls back to "hmm".
  EXPECT_EQ(GetMultiplierForAffinityLevel(levels, "Sponge"), 1);
  EXPECT_THROW(GetMultiplierForAffinityLevel(AffinityLevel{5}), std::out_of_range);
  EXPECT_THROW(GetMultiplierForAffinityLevel(AffinityLevel{-1}), std::out_of_range);
}

TEST(AffinityTest, HasALabel) {
  EXPECT_EQ(GetDecoratedLoveLevel(AffinityLevel::Perfect), "<#e3e>Perfect</color>");
  EXPECT_EQ(GetDecoratedLoveLevel(AffinityLevel{5}), "hmm");
}

}  // namespace omnira::Helpers
