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

Vec3 NeoHardpoint::GetQuasiRandomXSpawnPoint() const {
  constexpr int MostTries = 40;
  constexpr float LeastSpacing = 1.4f;
  Vec3 place = Object().Position();
  float spacing = 2.1f;
  for (int tries = 0; tries < MostTries; ++tries) {
    place.X = Random::Looks().Range(GetMinX(), GetMaxX());
    if (IsFreeAround(place.X, spacing)) break;
    if (spacing > LeastSpacing) spacing -= 0.03f;
  }
  return place;
}

bool NeoHardpoint::IsFreeAround(float x, float spacing) const {
  return std::ranges::none_of(IslandManager::Get()->LiveActors, [&](const auto& entry) {
    const CreatureIslandActor& actor = *entry.second;
    return actor.HomeHardpoint == this && std::abs(actor.Object().Position().X - x) < spacing;
  });
}

}  // namespace omnira
