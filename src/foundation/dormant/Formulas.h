#pragma once

#include <span>
#include <utility>
#include <vector>

// Sums and rolls that the game's balance was once worked out with.
namespace omnira::Helpers {

// The value of the first pair whose threshold a roll from 1 to 100 doesn't exceed. Throws where there is
// none.
int Quick100Rollchart(std::span<const std::pair<int, int>> thresholdsAndValues);
// The middles of so many equal parts. The jitter adds up from one to the next.
std::vector<float> EvenSpacing(float minBound, float maxBound, int subDivisions, float jitter);

constexpr bool IsBetween(float input, float min, float max) {
  return input > min && input < max;
}

double CalculateNextGeneratorAmount(double basicItemValue, int ownedCount);
double CalculateTotalGeneratorAmount(double basicItemValue, int ownedCount);

}  // namespace omnira::Helpers
