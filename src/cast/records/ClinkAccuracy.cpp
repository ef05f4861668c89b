/*
 * Turns the distance between marker and line into a rating, and a rating into its effects on the
 * flight, both from one table.
 */
#include "cast/records/ClinkAccuracy.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <string>

namespace omnira {

namespace {

using enum ClinkAccuracy;
// The rows must stay sorted by their limit, as the first match wins. The infinite last limit
// catches every larger distance, so the search can be dereferenced unchecked.
constexpr ClinkGrade Grades[] = {{Perfect, 2, 9, 1, 1.1f},
                                 {Excellent, 8, 8, 0.9f, 1},
                                 {Great, 16, 7.5f, 0.85f, 0.95f},
                                 {Good, 32, 7, 0.8f, 0.9f},
                                 {OK, 50, 5, 0.7f, 0.85f},
                                 {Bad, 80, 4, 0.7f, 0.75f},
                                 {Miss, std::numeric_limits<float>::infinity(), 4, 0.7f, 0.7f}};

}  // namespace

ClinkAccuracy GetClinkAccuracyForYDiff(float markerY, float lineY) {
  const float difference = std::abs(markerY - lineY);
  // The limit itself is excluded: a distance of exactly 8 is Great, not Excellent.
  return std::ranges::find_if(Grades, [&](const ClinkGrade& grade) { return difference < grade.Below; })
      ->Accuracy;
}

const ClinkGrade& GradeOf(ClinkAccuracy accuracy) {
  const auto grade = std::ranges::find(Grades, accuracy, &ClinkGrade::Accuracy);
  if (grade == std::end(Grades))
    throw std::out_of_range("no such accuracy: " + std::to_string(int(accuracy)));
  return *grade;
}

}  // namespace omnira
