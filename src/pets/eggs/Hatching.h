#pragma once

#include <vector>

namespace omnira {

struct PetTemplate;

// What a hatched egg gives.
namespace Hatching {

// One hatch more towards the pet's hatch level, and a fever for its biome if the player has that.
void CountHatch(const PetTemplate& pet);
// The pet is discovered, and on the island.
void Welcome(const PetTemplate& pet);

// For a bar over the hatch levels. A hatch that completes a level lies just beyond its end.
std::vector<double> Breakpoints();
constexpr double PointsFor(int timesHatched) {
  return 100 * timesHatched + 1;
}

}  // namespace Hatching
}  // namespace omnira
