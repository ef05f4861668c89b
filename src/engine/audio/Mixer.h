#pragma once

#include <string_view>

namespace engine {

// Named groups of sources, each with a volume of its own. Single sounds keep away from full loudness, so a
// group leaves a sound as it is at -18 decibels and raises it above; -80 and below are silence.
class Mixer {
 public:
  static constexpr float UnchangedDecibels = -18, SilentDecibels = -80;

  static void SetDecibels(std::string_view group, float decibels);
  // What the group makes of a volume. Groups never set, and none at all, leave it unchanged.
  static float Gain(std::string_view group);
  // As if no group had ever been set.
  static void Reset();
};

}  // namespace engine
