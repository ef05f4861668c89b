#pragma once

#include <initializer_list>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

// A smooth line through keyed points that holds its first and last value beyond the ends. It never overshoots
// between two keys.
class Curve {
 public:
  Curve() = default;
  Curve(std::initializer_list<Vec2> keys) : keys_(keys) {}
  // Through values at even distances from 0 to 1; a single one holds everywhere.
  static Curve Even(const std::vector<float>& values);
  static Curve Straight(float from = 0, float to = 1) { return {{0, from}, {1, to}}; }

  float At(float time) const;
  const std::vector<Vec2>& Keys() const { return keys_; }

 private:
  std::vector<Vec2> keys_;
};

}  // namespace engine
