/*
 * Pins rounding to integers and to decimal places, the plain text of numbers and the replacement
 * of text.
 */
#include <gtest/gtest.h>

#include "foundation/Numbers.h"
#include "foundation/Texts.h"

namespace omnira {

TEST(NumbersTest, RoundToInt) {
  // Ties go to the even neighbour, and values beyond the range of int stop at its nearest end.
  constexpr struct {
    double Value;
    int Rounded;
  } cases[] = {
      {2.5, 2}, {3.5, 4}, {-2.5, -2}, {1e10, 2147483647}, {-1e300, -2147483648}, {2147483646.5, 2147483646},
  };
  for (const auto& [value, rounded] : cases) EXPECT_EQ(RoundToInt(value), rounded) << value;
  EXPECT_EQ(RoundToInt(std::nan("")), 0);
}

TEST(NumbersTest, RoundToPlaces) {
  EXPECT_EQ(RoundToPlaces(42.25, 1), 42.2);
  EXPECT_EQ(RoundToPlaces(42.35, 1), 42.4);
  // Multiplying by 100 would overflow to infinity here; the value must come back unchanged.
  EXPECT_EQ(RoundToPlaces(1.7e308, 2), 1.7e308);
}

TEST(NumbersTest, PlainText) {
  EXPECT_EQ(PlainText(2.50), "2.5");
  EXPECT_EQ(PlainText(3.0), "3");
  EXPECT_EQ(PlainText(0.1 + 0.2), "0.3");
  EXPECT_EQ(PlainText(0.1f), "0.1");
  EXPECT_EQ(PlainText(-0.0), "0");
  EXPECT_EQ(PlainText(999999999999999.0), "999999999999999");
  EXPECT_EQ(PlainText(1e15), "1E+15");
  EXPECT_EQ(PlainText(-12), "-12");
}

TEST(NumbersTest, ReplaceAll) {
  // Inserted text isn't searched again; otherwise replacing # with ## would never end.
  EXPECT_EQ(ReplaceAll("#% of #", "#", "##"), "##% of ##");
  EXPECT_EQ(ReplaceAll("none", "#", "1"), "none");
}

}  // namespace omnira
