#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

class FavouritePetButton;
struct PetTemplate;

// The hub behind the island level.
class ProfileViewGui final : public Screen<ProfileViewGui, Component> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("ProfileViewGui::ShowYourselfYouCoward"); }
  void HideYourselfYouBraver() { NotBuilt("ProfileViewGui::HideYourselfYouBraver"); }
  void NotifyPetChange(FavouritePetButton&, const PetTemplate&) {
    NotBuilt("ProfileViewGui::NotifyPetChange");
  }
};

}  // namespace omnira
