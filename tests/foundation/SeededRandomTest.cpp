/*
 * Pins the exact numbers SeededRandom draws for given seeds, so a change to its arithmetic shows
 * up here. It also covers seeds and ranges at the limits of int.
 */
#include <gtest/gtest.h>
#include <limits>
#include <stdexcept>
#include <vector>

#include "foundation/SeededRandom.h"

namespace omnira {

constexpr int Most = std::numeric_limits<int>::max();

// Over the range 0 to `Most` a result is the draw itself.
std::vector<int> FirstDraws(SeededRandom random) {
  // A braced list is evaluated from left to right, so the draws stand in the order they were made.
  return {random.Next(0, Most), random.Next(0, Most), random.Next(0, Most)};
}

TEST(SeededRandomTest, DrawsTheKnownSequences) {
  EXPECT_EQ(FirstDraws(SeededRandom(0)), (std::vector{1559595546, 1755192844, 1649316166}));
  EXPECT_EQ(FirstDraws(SeededRandom(202112257)), (std::vector{195298709, 1856010522, 299233342}));

  SeededRandom random(20211225);
  random.Next(0, 5);
  std::vector<int> places;
  for (int i = 0; i < 28; ++i) places.push_back(random.Next(1, 16));
  EXPECT_EQ(places, (std::vector{8, 5,  10, 2, 12, 10, 12, 1, 11, 12, 12, 10, 12, 13,
                                 6, 10, 14, 6, 5,  3,  1,  5, 4,  4,  2,  1,  9,  9}));
}

TEST(SeededRandomTest, TakesEverySeedAndRange) {
  // The lowest int has no positive counterpart and behaves like Most; other seeds lose their sign.
  EXPECT_EQ(FirstDraws(SeededRandom(-Most - 1)), FirstDraws(SeededRandom(Most)));
  EXPECT_EQ(FirstDraws(SeededRandom(-7)), FirstDraws(SeededRandom(7)));

  // 2147483646 - 1559595546 above the lowest: the second draw, an even one, turned the first.
  EXPECT_EQ(SeededRandom(0).Next(-Most - 1, Most), -1559595548);

  SeededRandom random(0);
  EXPECT_EQ(random.Next(5, 5), 5);
  // This is the second number of seed 0, so the empty range above used up a draw although its
  // result was fixed.
  EXPECT_EQ(random.Next(0, Most), 1755192844);
  EXPECT_THROW(random.Next(6, 5), std::invalid_argument);
}

}  // namespace omnira
