#pragma once

#include <algorithm>
#include <cmath>
#include <limits>
#include <string_view>

namespace omnira {

// The one way from a computed amount to an int: the nearest, halves to the even neighbour, held within the
// int's range; not-a-number gives 0. Where the fraction is cut instead: `RoundToInt(std::trunc(amount))`.
inline int RoundToInt(double value) {
  if (std::isnan(value)) return 0;
  constexpr double Lowest = std::numeric_limits<int>::min(), Highest = std::numeric_limits<int>::max();
  return int(std::clamp(std::nearbyint(value), Lowest, Highest));
}

// To that many decimal places, halves to the even neighbour.
double RoundToPlaces(double value, int places);

// A number that a record holds as text; an empty text is 0. Anything else throws and names the field.
double ParseNumber(std::string_view field, std::string_view text);

}  // namespace omnira
