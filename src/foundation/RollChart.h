#pragma once

#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/scene/Random.h"
#include "foundation/Prelude.h"

namespace omnira {

// A table of items that is made once and rolled often: the loot of a box, the boxes of a wreck.
template <class T>
class RollChart {
 public:
  // `weights` is walked as pairs of item and weight. Items without a weight above 0 are left out.
  template <class Weights>
  static RollChart GenerateRollChart(const Weights& weights) {
    RollChart chart;
    int sum = 0;
    for (const auto& [item, weight] : weights)
      if (weight > 0) chart.entries_.emplace_back(sum += weight, item);
    return chart;
  }

  T Roll() const {
    if (entries_.empty()) throw std::out_of_range("Could not generate a roll");
    return At(Random::Rules().Range(1, entries_.back().first + 1));
  }
  // The item that a roll from 1 to the last key gives.
  const T& At(int roll) const { return std::ranges::lower_bound(entries_, roll, {}, &Entry::first)->second; }

  // Each item behind its key: the largest roll that gives it.
  using Entry = std::pair<int, T>;
  const std::vector<Entry>& Entries() const { return entries_; }

 private:
  std::vector<Entry> entries_;
};

}  // namespace omnira
