#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "pets/island/PetView.h"

namespace omnira {

struct PetTemplate;

// One pet to pick as a favourite; a shadow that can't be picked until it is discovered.
class FavouritePetSelectorButton final : public Component {
 public:
  const PetTemplate* MySyncedPet = nullptr;

  void SyncToPet(const PetTemplate& pet);
  // The pet shrinks away at the ends of the list.
  void PleaseAlphaTo(float prog) { Pet->Object().SetLocalScale(prog); }
  void ClaimClick();

  void OnLateStep() override;

 private:
  Widget<PetView> Pet{this, "Pet"};
  Widget<Label> NameText{this, "NameText"};
  Widget<SceneObject> FavouriteMark{this, "FavouriteMark"};
  ButtonWidget SelectButton{this, "SelectButton", &FavouritePetSelectorButton::ClaimClick};
};

}  // namespace omnira
