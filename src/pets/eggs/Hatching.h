#pragma once

#include <vector>

namespace omnira {

struct PetTemplate;

// What a hatched egg gives.
namespace Hatching {

// One hatch more towards the pet's hatch level.
void CountHatch(const PetTemplate& pet);
// For the pet's biome, if the player has that.
void MaybeStartHatchFever(const PetTemplate& pet);
// The pet is discovered, and on the island.
void Welcome(const PetTemplate& pet);

// Older saves held counters of what eggs still owed.
void PayOldDebts();

// For a bar over the hatch levels. A hatch that completes a level lies just beyond its end.
std::vector<double> Breakpoints();
constexpr double PointsFor(int timesHatched) {
  return 100 * timesHatched + 1;
}

}  // namespace Hatching
}  // namespace omnira
