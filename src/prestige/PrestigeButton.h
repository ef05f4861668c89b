#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The button that shows the way to the next island level.
class PrestigeButton : public Manager<PrestigeButton> {
 public:
  // Lets some points fly to the button: the more, the larger the gain.
  void HintIslandPointGain(double /*islandPointsToGain*/) { NotBuilt("PrestigeButton::HintIslandPointGain"); }
};

}  // namespace omnira
