#pragma once

#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// What the player's bonuses make of a whole number; of most chances and extras there are none to begin with.
inline int Stat(FilterRequest request, int input = 0) {
  return BattlefieldFilter::Get()->SimpleFilter(request, input);
}

// Metres that the launcher throws now.
inline float LauncherDistance() {
  return BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(false, 0, false);
}

// The same without the bonuses that pass.
inline float LastingLauncherDistance() {
  return BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(true, 0, false);
}

}  // namespace omnira
