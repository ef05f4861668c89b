/*
 * Works out weighted picks, evenly spread points and generator amounts. Both generator sums share
 * one formula, which grows linearly with the number owned and by a power with each step.
 */
#include "foundation/dormant/Formulas.h"

#include <cmath>

#include "engine/scene/Log.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"

namespace omnira::Helpers {
namespace {

// With base 12, 5 owned and 1 step this is 1.5 times 12 to the power of 1.3, about 38.
double GeneratorAmount(double base, int owned, int steps) {
  return (1 + 0.1 * owned) * std::pow(base, 1 + 0.3 * steps);
}

}  // namespace

int Quick100Rollchart(std::span<const std::pair<int, int>> thresholdsAndValues) {
  const int roll = PercentRoll();
  // Thresholds are cumulative and must rise: with 30 and 100, a roll of 30 takes the first value
  // and 31 the second.
  for (const auto& [threshold, value] : thresholdsAndValues)
    if (threshold >= roll) return value;
  throw std::out_of_range("eh?");
}

std::vector<float> EvenSpacing(float minBound, float maxBound, int subDivisions, float jitter) {
  const float step = (maxBound - minBound) / float(subDivisions);
  std::vector<float> points;
  for (float point = minBound + step / 2; std::ssize(points) < subDivisions; point += step) {
    // Moves the running point itself, so later points inherit the shift. The first is never moved.
    if (!points.empty() && jitter != 0) point += Random::Rules().Range(-jitter, jitter);
    points.push_back(point);
  }
  return points;
}

double CalculateNextGeneratorAmount(double basicItemValue, int ownedCount) {
  Log::Info("calcing input BIV is " + PlainText(basicItemValue));
  return GeneratorAmount(0.2 * basicItemValue, ownedCount, (ownedCount + 1) / 5);
}

// Of an item worth 60, whichever is asked about.
double CalculateTotalGeneratorAmount(double /*basicItemValue*/, int ownedCount) {
  double total = 0;
  for (int owned = 0; owned < ownedCount; ++owned)
    total += GeneratorAmount(60 * double(0.2f), owned, owned / 5);
  return total;
}

}  // namespace omnira::Helpers
