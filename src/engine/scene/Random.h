#pragma once

#include <cstdint>
#include <random>

namespace engine {

// One stream of random numbers. The game draws its rules and its looks from two separate ones, so that a
// change of an effect never changes what a player finds. Seeded from the clock; tests fix the seed.
class Random {
 public:
  explicit Random(std::uint64_t seed) : source_(seed) {}
  void Seed(std::uint64_t seed) { source_.seed(seed); }

  // Whole numbers from `low` up to, but without, `end`; `low` where the range is empty.
  int Range(int low, int end);
  // From `low` to `high`, both reachable.
  float Range(float low, float high);
  double Range(double low, double high);
  // From 0 up to, but without, 1.
  double Unit();
  bool Chance(double probability) { return Unit() < probability; }

  static Random& Rules();
  static Random& Looks();
  // Smooth two-dimensional noise, always within 0 to 1.
  static float Noise(float x, float y);

 private:
  std::mt19937_64 source_;
};

}  // namespace engine
