#include "engine/scene/Random.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Geometry.h"

namespace engine {

namespace {

constexpr double FullRange = 1 - 0x1p-53;  // the largest answer of `Unit`

// The share that a grid point has in the noise at a place (x, y) away from it: a slope in a random direction.
float Slope(std::int64_t column, std::int64_t row, float x, float y) {
  std::uint64_t mixed =
      std::uint64_t(column) * 0x9E3779B97F4A7C15u ^ std::uint64_t(row) * 0xC2B2AE3D27D4EB4Fu;
  mixed = (mixed ^ (mixed >> 29)) * 0xBF58476D1CE4E5B9u;
  mixed ^= mixed >> 32;
  const float direction = float(mixed & 0xFFFF) * (2 * Pi / 0x10000);
  return x * std::cos(direction) + y * std::sin(direction);
}

float Smooth(float t) {
  return t * t * t * (t * (t * 6 - 15) + 10);
}

}  // namespace

double Random::Unit() {
  return double(source_() >> 11) * 0x1p-53;
}

int Random::Range(int low, int end) {
  if (end <= low) return low;
  return int(low + std::int64_t(Unit() * double(std::int64_t(end) - low)));
}

float Random::Range(float low, float high) {
  return float(Range(double(low), double(high)));
}

double Random::Range(double low, double high) {
  return std::lerp(low, high, Unit() / FullRange);
}

Random& Random::Rules() {
  static Random stream{std::random_device{}()};
  return stream;
}

Random& Random::Looks() {
  static Random stream{std::random_device{}()};
  return stream;
}

float Random::Noise(float x, float y) {
  const float left = std::floor(x), low = std::floor(y);
  const auto column = std::int64_t(left), row = std::int64_t(low);
  const float u = x - left, v = y - low;
  const float lower = Lerp(Slope(column, row, u, v), Slope(column + 1, row, u - 1, v), Smooth(u));
  const float upper =
      Lerp(Slope(column, row + 1, u, v - 1), Slope(column + 1, row + 1, u - 1, v - 1), Smooth(u));
  constexpr float Highest = 0.70710678f;  // of a sum of slopes
  return std::clamp(0.5f + Lerp(lower, upper, Smooth(v)) / (2 * Highest), 0.0f, 1.0f);
}

}  // namespace engine
