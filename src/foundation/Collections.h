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

// The same elements in any order.
template <class T>
[[nodiscard]] std::vector<T> Shuffle(std::vector<T> list, Random& random = Random::Rules()) {
  const auto count = int(list.size());
  for (int i = 0; i < count; ++i) std::swap(list[i], list[random.Range(i, count)]);
  return list;
}

}  // namespace omnira
