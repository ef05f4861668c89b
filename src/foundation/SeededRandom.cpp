#include "foundation/SeededRandom.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <stdexcept>

namespace omnira {

namespace {

constexpr std::int32_t Big = std::numeric_limits<std::int32_t>::max();

// Overflows on purpose: with large seeds the sequence depends on it.
std::int32_t Difference(std::int32_t a, std::int32_t b) {
  const auto difference = std::int32_t(std::uint32_t(a) - std::uint32_t(b));
  return difference < 0 ? difference + Big : difference;
}

}  // namespace

SeededRandom::SeededRandom(std::int32_t seed) {
  std::int32_t last = 161803398 - (seed < -Big ? Big : std::abs(seed)), value = 1;
  values_[55] = last;
  for (int i = 1; i < 55; ++i) {
    std::int32_t& place = values_[21 * i % 55];
    place = value;
    value = Difference(last, value);
    last = place;
  }
  for (int round = 0; round < 4; ++round)
    for (int i = 1; i < 56; ++i) values_[i] = Difference(values_[i], values_[1 + (i + 30) % 55]);
}

std::int32_t SeededRandom::Next(std::int32_t minValue, std::int32_t maxValue) {
  if (minValue > maxValue) throw std::invalid_argument("SeededRandom::Next: minValue is above maxValue");
  const std::int64_t range = std::int64_t{maxValue} - minValue;
  return std::int32_t(minValue + std::int64_t(Sample(range) * double(range)));
}

std::int32_t SeededRandom::Draw() {
  next_ = next_ % 55 + 1;
  nextSubtracted_ = nextSubtracted_ % 55 + 1;
  return values_[next_] = std::min(Difference(values_[next_], values_[nextSubtracted_]), Big - 1);
}

// From 0 up to, but without, 1. One draw is too coarse for the widest ranges: there a second one tells its
// sign.
double SeededRandom::Sample(std::int64_t range) {
  const double draw = Draw();
  if (range <= Big) return draw * (1.0 / Big);
  const double signedDraw = Draw() % 2 == 0 ? -draw : draw;
  return (signedDraw + (Big - 1)) / (2.0 * Big - 1);
}

}  // namespace omnira
