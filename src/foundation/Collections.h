#pragma once

#include <ranges>
#include <stdexcept>
#include <utility>
#include <vector>

#include "engine/scene/Random.h"
#include "foundation/Prelude.h"

namespace omnira {

// Any element of the list, all equally likely. Throws where there is none.
template <std::ranges::forward_range List>
std::ranges::range_value_t<List> GetRandom(List&& list, Random& random = Random::Rules()) {
  const auto count = int(std::ranges::distance(list));
  if (count == 0) throw std::out_of_range("GetRandom: an empty list");
  return *std::ranges::next(std::ranges::begin(list), random.Range(0, count));
}

// A flag that was never set is false. Play never asks.
template <class Flags, class Key>
bool SafeContainsAndIsTrue(const Flags& flags, const Key& key) {
  const bool* flag = flags.Find(key);
  return flag && *flag;
}

// Deals the elements out in any order, at one draw for each that is taken.
template <class T>
class ShuffleIterator {
 public:
  ShuffleIterator(std::vector<T> source, Random& random) : pile_(std::move(source)), random_(random) {}

  bool HasNext() const { return dealt_ < int(pile_.size()); }
  T Next() {
    std::swap(pile_.at(dealt_), pile_.at(random_.Range(dealt_, int(pile_.size()))));
    return std::move(pile_[dealt_++]);
  }

 private:
  std::vector<T> pile_;
  Random& random_;
  int dealt_ = 0;
};

// The same elements in any order.
template <class T>
[[nodiscard]] std::vector<T> Shuffle(std::vector<T> list, Random& random = Random::Rules()) {
  std::vector<T> shuffled;
  shuffled.reserve(list.size());
  for (ShuffleIterator<T> pile(std::move(list), random); pile.HasNext();) shuffled.push_back(pile.Next());
  return shuffled;
}

}  // namespace omnira
