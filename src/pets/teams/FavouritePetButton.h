#pragma once

#include <string_view>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "pets/island/PetView.h"

namespace omnira {

struct PetTemplate;

// One slot for a favourite pet on the profile screen, which listens to its button.
class FavouritePetButton final : public Component {
 public:
  int MyIndex = 1;  // of the slot
  const PetTemplate* SyncedPet = nullptr;

  Button& TheButton() const { return Object().Get<Button>(); }
  bool Clickable() const { return GetMyCooldown() <= 0; }
  float GetMyCooldown() const;

  // An empty name for none.
  void SyncToPet(std::string_view petName);
  void SyncToChosen(const PetTemplate& pet);
  void SyncToNoPetSelected();

  void OnLateStep() override;

 private:
  Widget<PetView> Pet{this, "Pet"};
  Widget<SceneObject> EmptySign{this, "EmptySign"};
  Widget<Image> CooldownImage{this, "CooldownImage"};
};

}  // namespace omnira
