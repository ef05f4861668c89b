#pragma once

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
  // Away from the visitors on it, if there is such a place.
  Vec3 GetQuasiRandomXSpawnPoint() const;

 private:
  bool IsFreeAround(float x, float spacing) const;
};

}  // namespace omnira
