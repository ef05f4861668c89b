#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

class FavouritePetButton;

// All pets, to pick a favourite from.
class FavouritePetSelectionGui final : public Screen<FavouritePetSelectionGui, Component> {
 public:
  void ShowYourselfYouCoward(FavouritePetButton& /*sourceButton*/) {
    NotBuilt("FavouritePetSelectionGui::ShowYourselfYouCoward");
  }
};

}  // namespace omnira
