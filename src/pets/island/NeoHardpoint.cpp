/*
 * Finds where a pet can appear on a platform by trying random places and measuring how far each is
 * from the pets already there. The platform reaches half its width to either side of its object,
 * and only X varies.
 */
#include "pets/island/NeoHardpoint.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "pets/island/IslandManager.h"

namespace omnira {

float NeoHardpoint::GetMinX() const {
  return Object().Position().X - Width / 2;
}

float NeoHardpoint::GetMaxX() const {
  return Object().Position().X + Width / 2;
}

std::vector<float> NeoHardpoint::PetsOnIt() const {
  const IslandManager& island = *IslandManager::Get();
  std::vector<float> places;
  for (const auto* actors : {&island.LiveActors, &island.FairweatherPartyActors})
    for (const auto& [name, actor] : *actors)
      if (actor->HomeHardpoint == this) places.push_back(actor->Object().Position().X);
  return places;
}

Vec3 NeoHardpoint::GetQuasiRandomXSpawnPoint() const {
  constexpr int MostTries = 40;
  constexpr float LeastSpacing = 1.4f;
  const std::vector<float> others = PetsOnIt();
  Vec3 best = Object().Position();
  // The wanted gap shrinks by 0.03 a try, from 2.1 to about 1.38 after 24 tries. A bestGap of -1
  // lets the first try replace the middle.
  float bestGap = -1, spacing = 2.1f;
  for (int tries = 0; tries < MostTries; ++tries) {
    const float x = Random::Looks().Range(GetMinX(), GetMaxX());
    // With nobody on the platform the gap stays infinite, so the first try is taken.
    float gap = INFINITY;
    for (const float other : others) gap = std::min(gap, std::abs(other - x));
    if (gap >= spacing) return {x, best.Y, best.Z};
    if (gap > bestGap) {
      bestGap = gap;
      best.X = x;
    }
    if (spacing > LeastSpacing) spacing -= 0.03f;
  }
  return best;
}

}  // namespace omnira
