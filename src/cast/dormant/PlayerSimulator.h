#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

struct PlayerSimulatorStrategy {
  int ShopInterval = 5;
};

struct SimulationStep {
  std::vector<std::string_view> Activities;  // "Launch", "Shop"
};

// Plays catches without a cast, to see what the data gives. They count for the live player.
class PlayerSimulator {
 public:
  static std::vector<SimulationStep> BuildSchedule(int steps, PlayerSimulatorStrategy strategy = {});
  // Every launch hooks the head wreck. Answers the items that its boxes held.
  static std::vector<std::string> Run(const std::vector<SimulationStep>& schedule);
};

}  // namespace omnira
