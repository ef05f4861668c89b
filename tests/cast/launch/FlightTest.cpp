/*
 * Checks that a boosted flight slows down frame by frame, without ever speeding up, until only its
 * base speed is left.
 */
#include <gtest/gtest.h>

#include "cast/launch/Flight.h"

namespace omnira {

TEST(FlightTest, ABoostSinksBackToTheHooksOwnSpeedAndNoFurther) {
  Flight flight{.Speed = 30, .YToMeterRatio = 0.5f, .InitialSpeedMultiplier = 4, .BoosterSpeedMultiplier = 2};
  EXPECT_FLOAT_EQ(flight.StepIn(0.1f), 30 / 0.5f * 0.1f * 4 * 2);
  float last = flight.StepIn(1);
  for (int frame = 0; frame < 600; ++frame) {
    flight.Pass(1 / 60.f);
    EXPECT_LE(flight.StepIn(1), last);
    last = flight.StepIn(1);
  }
  // 30 / 0.5 = 60, with nothing left of the boost.
  EXPECT_FLOAT_EQ(last, 60);
}

}  // namespace omnira
