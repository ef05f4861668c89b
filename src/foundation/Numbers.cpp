#include "foundation/Numbers.h"

namespace omnira {

double RoundToPlaces(double value, int places) {
  constexpr double nothingBehindThePoint = 1e16;
  if (std::abs(value) >= nothingBehindThePoint) return value;
  const double scale = std::pow(10.0, places);
  return std::nearbyint(value * scale) / scale;
}

}  // namespace omnira
