#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct PetTemplate;

// Where the player looks after one visiting pet.
class PetInspectionGui final : public Screen<PetInspectionGui, Component> {
 public:
  const PetTemplate* WatchedPet = nullptr;  // none while it is closed

  void ShowYourselfYouCoward(const PetTemplate& /*pet*/) {
    NotBuilt("PetInspectionGui::ShowYourselfYouCoward");
  }
  // If it is open on that pet, it closes with all that was opened from it.
  static void NotifyPetLeaves(std::string_view /*petName*/) { NotBuilt("PetInspectionGui::NotifyPetLeaves"); }
};

}  // namespace omnira
