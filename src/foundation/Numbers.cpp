/*
 * Rounds to decimal places and reads numbers strictly from text.
 */
#include "foundation/Numbers.h"

#include <charconv>
#include <stdexcept>
#include <string>

namespace omnira {

double RoundToPlaces(double value, int places) {
  constexpr double NothingBehindThePoint = 1e16;
  // Doubles this large have no fraction left, and scaling the largest would overflow.
  if (std::abs(value) >= NothingBehindThePoint) return value;
  const double scale = std::pow(10.0, places);
  return std::nearbyint(value * scale) / scale;
}

double ParseNumber(std::string_view field, std::string_view text) {
  if (text.empty()) return 0;
  double number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Parsing stops at the first character that doesn't fit, so "12x" gives no error and only the
  // end pointer shows the rest.
  if (error != std::errc() || end != text.data() + text.size())
    throw std::invalid_argument(std::string(field) + ": a number expected, not \"" + std::string(text) +
                                "\"");
  return number;
}

}  // namespace omnira
