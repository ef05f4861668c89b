#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// A platform of the island as it stands in the scene.
class NeoHardpoint : public Component {
 public:
  int HardpointIndex = 0;
};

}  // namespace omnira
