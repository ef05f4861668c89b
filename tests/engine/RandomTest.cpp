/*
 * Checks that a seed fixes the sequence of numbers, and that numbers and noise keep to their
 * ranges.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <set>

#include "engine/scene/Random.h"

namespace engine {

TEST(RandomTest, TheSameSeedGivesTheSameNumbersWithinTheRange) {
  Random random(5), same(5);
  std::set<int> seen;
  for (int i = 0; i < 1000; ++i) {
    const int number = random.Range(-2, 3);
    EXPECT_EQ(number, same.Range(-2, 3));
    seen.insert(number);
  }
  // The upper bound 3 is left out; an empty or reversed range gives its first bound.
  EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
  EXPECT_EQ(random.Range(4, 4), 4);
  EXPECT_EQ(random.Range(4, 1), 4);
}

TEST(RandomTest, NoiseIsSmoothAndStaysWithinItsRange) {
  // Each begins at the opposite end, so that the samples pull them apart.
  float lowest = 1, highest = 0;
  for (float x = -50; x < 50; x += 0.13f) {
    const float noise = Random::Noise(x, x * 0.7f);
    EXPECT_NEAR(Random::Noise(x + 0.001f, x * 0.7f), noise, 0.01);
    lowest = std::min(lowest, noise);
    highest = std::max(highest, noise);
  }
  EXPECT_GE(lowest, 0);
  EXPECT_LT(lowest, 0.25);
  EXPECT_GT(highest, 0.75);
  EXPECT_LE(highest, 1);
}

}  // namespace engine
