#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/scene/Random.h"
#include "foundation/Prelude.h"
#include "foundation/SeededRandom.h"

namespace omnira::Helpers {

// From 1 to 100.
inline int PercentRoll() {
  return Random::Rules().Range(1, 101);
}
// So many times in a hundred.
inline bool Happens(double percent) {
  return PercentRoll() <= percent;
}
inline double DoubleRange(double min, double max) {
  return Random::Rules().Range(min, max);
}
// How often something happens whose chance may lie above 100 percent: each full 100 are one time for certain.
inline int RollTimes(int chance) {
  int times = 0;
  for (; chance > 0; chance -= 100)
    if (Happens(chance)) ++times;
  return times;
}

template <class T>
using WeightedValues = std::vector<std::pair<int, T>>;

template <class T>
int TotalWeight(const WeightedValues<T>& pairs) {
  int total = 0;
  for (const auto& [weight, value] : pairs) total += weight;
  return total;
}

// The first value whose running weight sum reaches the roll.
template <class T>
T ValueAtRoll(const WeightedValues<T>& pairs, int roll) {
  int sum = 0;
  for (const auto& [weight, value] : pairs)
    if ((sum += weight) >= roll) return value;
  throw std::out_of_range("eh?");
}

// One of the values, each as likely as its weight says:
//
//   QuickRatioChart<RarityClass>({{40, Common}, {55, Uncommon}, {5, Rare}})
//
// Throws where all weights are 0. A weight below 0 takes its share from the values behind it.
template <class T>
T QuickRatioChart(const WeightedValues<T>& pairs) {
  return ValueAtRoll(pairs, Random::Rules().Range(1, TotalWeight(pairs) + 1));
}
// The same with one draw of the caller's generator.
template <class T>
T QuickRatioChartWithSeededRandom(SeededRandom& random, const WeightedValues<T>& pairs) {
  return ValueAtRoll(pairs, random.Next(1, TotalWeight(pairs) + 1));
}

}  // namespace omnira::Helpers
