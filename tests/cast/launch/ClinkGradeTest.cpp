/*
 * Walks the ratings from Miss up to Perfect and compares each grade with the one below: distance
 * must grow at every step, while the two speed values may stay level.
 */
#include <gtest/gtest.h>

#include "cast/records/ClinkAccuracy.h"

namespace omnira {

TEST(ClinkGradeTest, ABetterRatingThrowsFartherAndNoSlower) {
  using enum ClinkAccuracy;
  const ClinkGrade* worse = &GradeOf(Miss);
  for (const ClinkAccuracy accuracy : {Bad, OK, Good, Great, Excellent, Perfect}) {
    const ClinkGrade& grade = GradeOf(accuracy);
    EXPECT_GT(grade.DistanceModifier, worse->DistanceModifier) << int(accuracy);
    EXPECT_GE(grade.StartSpeedBoost, worse->StartSpeedBoost) << int(accuracy);
    EXPECT_GE(grade.SpeedModifier, worse->SpeedModifier) << int(accuracy);
    // The list must therefore run from worst to best.
    worse = &grade;
  }
  EXPECT_EQ(GradeOf(Excellent).DistanceModifier, 1)
      << "only a perfect one flies beyond the launcher's distance";
}

}  // namespace omnira
