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
// A pet that was welcomed while its egg stayed on show may have gone home since.
void CallBack(const PetTemplate& pet);

// Notes in the record that the pet is still to be counted and welcomed: an egg can stay on show for any time,
// and the saves of that time hold only that it was paid for or taken.
void Owe(const PetTemplate& pet);
// At the start, for a game that ended without warning.
void PayWhatIsOwed();

// For a bar over the hatch levels. A hatch that completes a level lies just beyond its end.
std::vector<double> Breakpoints();
constexpr double PointsFor(int timesHatched) {
  return 100 * timesHatched + 1;
}

}  // namespace Hatching
}  // namespace omnira
