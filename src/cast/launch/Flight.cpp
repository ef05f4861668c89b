/*
 * Works out how fast the hook moves: For sets speed and starting boost for a cast, Pass lets
 * boosts and lockout run down, and StepIn turns the result into units of the meter.
 */
#include "cast/launch/Flight.h"

#include <algorithm>

#include "cast/records/ClinkAccuracy.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// It sinks back to 1, and never below.
void Decay(float& multiplier, float lossPerSecond, float seconds) {
  // A multiplier of 16 that loses 2 a second is at 12.8 after 0.1 seconds. In a very long frame
  // the factor turns negative, and max catches that too.
  multiplier = std::max(multiplier * (1 - lossPerSecond * seconds), 1.f);
}

}  // namespace

Flight Flight::For(ClinkAccuracy accuracy, float launcherDistance) {
  constexpr float UnratedStartBoost = 8, LeastSeconds = 14;
  const ClinkGrade& grade = GradeOf(accuracy);
  const float speed = BattlefieldFilter::Get()->AdvancedFilterFlightSpeed();
  const bool isRated = Stat(FilterRequest::ClinkAccuracyEnabled) != 0;
  // The cap makes a distance of 1400 take at least 14 seconds before boosts, so 100 a second at
  // most. The boost is weaker for short ways: 8 seconds' worth of distance gives 0.5, hence 0.7 of
  // it.
  return {.Speed = std::min(speed * grade.SpeedModifier, launcherDistance / LeastSeconds),
          .InitialSpeedMultiplier = (isRated ? grade.StartSpeedBoost : UnratedStartBoost) *
                                    Lerp(0.4f, 1, std::clamp(launcherDistance / speed * 0.0625f, 0.f, 1.f))};
}

void Flight::Pass(float seconds) {
  Lockout -= seconds;
  Decay(BoosterSpeedMultiplier, 2, seconds);
  Decay(InitialSpeedMultiplier, 0.75f, seconds);
}

float Flight::StepIn(float seconds) const {
  return Speed / YToMeterRatio * seconds * InitialSpeedMultiplier * BoosterSpeedMultiplier;
}

}  // namespace omnira
