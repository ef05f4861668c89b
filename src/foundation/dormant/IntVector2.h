/*
 * A pair of whole numbers that compares by value, can be held within a square range and prints
 * itself as text.
 */
#pragma once

#include <algorithm>
#include <string>

namespace omnira {

// A cell of a lattice.
struct IntVector2 {
  int x = 0, y = 0;

  friend bool operator==(IntVector2, IntVector2) = default;
  void ClampAll(int minInclusive, int maxInclusive) {
    // The lower bound must not exceed the upper.
    x = std::clamp(x, minInclusive, maxInclusive);
    y = std::clamp(y, minInclusive, maxInclusive);
  }
  // {3,-1}
  std::string Text() const { return "{" + std::to_string(x) + "," + std::to_string(y) + "}"; }
};

}  // namespace omnira
