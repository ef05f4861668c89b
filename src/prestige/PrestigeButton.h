#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The button that shows the way to the next island level, with the one that goes there and that of a season.
class PrestigeButton : public Manager<PrestigeButton> {
 public:
  Ref<Button> BigIslandLevelupButton;
  Ref<Button> SupplementalEventButton;
  Ref<Image> SupplementalEventImage;

  // Lets some points fly to the button: the more, the larger the gain.
  void HintIslandPointGain(double /*islandPointsToGain*/) { NotBuilt("PrestigeButton::HintIslandPointGain"); }
};

}  // namespace omnira
