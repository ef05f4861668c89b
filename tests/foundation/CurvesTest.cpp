/*
 * Checks the easing curves against values worked out from their formulas, then the angle blend and
 * the punch on their own. A table row holds the result for the range 0 to 1, and the loop runs it
 * again on another range.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "foundation/Curves.h"

namespace omnira::Curves {

TEST(CurvesTest, FollowTheirFormulas) {
  const float pi = std::acos(-1.f);
  // Only some curves limit their input: linear holds 1.5 at 1, but easeInQuad squares 2 to 4. The
  // Expo curves don't quite meet their ends: easeInExpo starts at 2 to the power -10, not at 0.
  const struct {
    const char* Name;
    float (*Curve)(float, float, float);
    float Value, Expected;  // from 0 to 1
  } cases[] = {
      {"linear", linear, 0.3f, 0.3f},
      {"linear", linear, 1.5f, 1},
      {"linear", linear, -1, 0},
      {"easeInSine", easeInSine, 0.3f, 1 - std::cos(0.15f * pi)},
      {"easeOutSine", easeOutSine, 0.3f, std::sin(0.15f * pi)},
      {"easeInOutSine", easeInOutSine, 0.3f, (1 - std::cos(0.3f * pi)) / 2},
      {"easeInQuad", easeInQuad, 2, 4},
      {"easeOutQuad", easeOutQuad, 0.25f, 0.4375f},
      {"easeInOutQuad", easeInOutQuad, 0.75f, 0.875f},
      {"easeInQuint", easeInQuint, 0.5f, 0.03125f},
      {"easeInExpo", easeInExpo, 0, 0.0009765625f},
      {"easeOutExpo", easeOutExpo, 1, 1 - 0.0009765625f},
      {"easeInOutExpo", easeInOutExpo, 0.25f, 0.015625f},
      {"easeInCirc", easeInCirc, 0.6f, 0.2f},
      {"easeOutCirc", easeOutCirc, 0.4f, 0.8f},
      {"easeInOutCirc", easeInOutCirc, 0.3f, 0.1f},
      {"easeInElastic", easeInElastic, 0, 0},
      {"easeInElastic", easeInElastic, 1, 1},
      {"easeOutElastic", easeOutElastic, 0.1f, 1 + 0.5f * std::sin(0.025f * 2 * pi / 0.3f)},
      {"easeInOutElastic", easeInOutElastic, 0.45f, 0.5f * 0.5f * std::sin(0.175f * 2 * pi / 0.3f)},
      {"easeInBack", easeInBack, 0.5f, 0.25f * (1.35079f - 1.70158f)},
      {"easeInOutBack", easeInOutBack, 0.25f, 0.125f * (1.7974547f - 2.5949094f)},
      {"easeOutBounce", easeOutBounce, 0.5f, 0.765625f},
      {"easeOutBounce", easeOutBounce, 1, 1},
      {"spring", spring, 0, 0},
      {"spring", spring, 1, 1},
  };
  for (const auto& [name, curve, value, expected] : cases) {
    EXPECT_NEAR(curve(0, 1, value), expected, 1e-5f) << name << " at " << value;
    // A range that doesn't start at 0 shows that start and distance are both applied: linear at
    // 0.3 must give 3 + 4 * 0.3 = 4.2.
    EXPECT_NEAR(curve(3, 7, value), 3 + 4 * expected, 1e-5f) << name << " at " << value;
  }
}

TEST(CurvesTest, ClerpTurnsTheShorterWay) {
  // The short way from 350 to 10 is 20 degrees upwards, so halfway is 360; the result isn't
  // wrapped back to 0.
  EXPECT_EQ(clerp(350, 10, 0.5f), 360);
  EXPECT_EQ(clerp(10, 350, 0.5f), 0);
  EXPECT_EQ(clerp(0, 90, 0.5f), 45);
}

TEST(CurvesTest, PunchComesBack) {
  EXPECT_EQ(punch(2, 0), 0);
  EXPECT_EQ(punch(2, 1), 0);
  EXPECT_GT(punch(2, 0.05f), 1);
}

}  // namespace omnira::Curves
