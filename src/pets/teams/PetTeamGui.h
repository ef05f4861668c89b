#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The teams of which the player has met somebody.
class PetTeamGui final : public Screen<PetTeamGui, Component> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("PetTeamGui::ShowYourselfYouCoward"); }
};

}  // namespace omnira
