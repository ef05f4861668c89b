#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

// A platform that pets walk on: the island's own ground, or a floor of the treehouse. Its object stands in
// its middle.
class NeoHardpoint final : public Component {
 public:
  int HardpointIndex = 0;     // saved with the pets on it
  float Width = 0;            // how far they can walk
  int PreferredCapacity = 0;  // with so many pets, others are preferred
  bool IsIslandSpecial = false;

  float GetMinX() const;
  float GetMaxX() const;
  // Where they stand, party guests too.
  std::vector<float> PetsOnIt() const;
  // Away from the others if there is such a place, or else the best that was tried.
  Vec3 GetQuasiRandomXSpawnPoint() const;
};

}  // namespace omnira
