#pragma once

namespace omnira {

// How well the button was let go: the nearer the line is to the marker, the better.
enum class ClinkAccuracy : int {
  Miss = -1,
  Bad = 0,
  OK = 1,
  Good = 2,
  Great = 3,
  Excellent = 5,
  Perfect = 7
};

// By their heights on the depth meter.
ClinkAccuracy GetClinkAccuracyForYDiff(float markerY, float lineY);

// What a rating does for the flight.
struct ClinkGrade {
  ClinkAccuracy Accuracy;
  float Below;  // so far may the line be from the marker
  float StartSpeedBoost, SpeedModifier, DistanceModifier;
};
const ClinkGrade& GradeOf(ClinkAccuracy accuracy);

}  // namespace omnira
