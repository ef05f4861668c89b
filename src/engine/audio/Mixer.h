#pragma once

#include <string_view>

namespace engine {

// Named groups of sources, each with a volume of its own. -80 decibels and below are silence.
class Mixer {
 public:
  static void SetDecibels(std::string_view group, float decibels);
  // 0, unchanged, for a group that was never set.
  static float Decibels(std::string_view group);
  // What the group makes of a volume. Sources without a group bypass the mixer.
  static float Gain(std::string_view group);
};

}  // namespace engine
