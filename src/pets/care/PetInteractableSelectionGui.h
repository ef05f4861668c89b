/*
 * A screen opened for either food or toys that remembers the mode, the buttons made so far and the
 * chosen item between clicks. The pet is given from outside, while the choice is made inside and
 * leaves through the place button.
 */
#pragma once

#include <vector>

#include "pets/care/ItemButton.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct PetTemplate;

enum class PetInteractableGuiModeType : int { Feed = 0, Toy = 1 };

// Picks the food or the toy for the pet under inspection: all ordinary ones, and the special ones that the
// player has.
class PetInteractableSelectionGui final : public Screen<PetInteractableSelectionGui> {
 public:
  // Must point to a pet before an item is chosen, because describing the item reads the pet's
  // status.
  const PetTemplate* MyPendingPet = nullptr;

  void ShowYourselfYouCoward(PetInteractableGuiModeType withMode);
  void CloseClicked();
  void CloseClick() override { CloseClicked(); }

 private:
  bool IsForToys() const { return mode_ == PetInteractableGuiModeType::Toy; }
  void FillButtons();
  void AddButton();
  void Select(const LootItemTemplate* item);
  void Describe(const LootItemTemplate& item);
  void PlaceClick();

  Widget<Label> HeaderText{this, "HeaderText"};
  Widget<SceneObject> Invitation{this, "Invitation"}, Description{this, "Description"};
  Widget<SceneObject> Grid{this, "Grid"}, Ordinary{this, "Ordinary"}, ExpansiveBG{this, "ExpansiveBG"};
  Widget<Image> BigInteractableImage{this, "BigInteractableImage"};
  Widget<Label> ItemNameMesh{this, "ItemNameMesh"}, ItemAffinityMesh{this, "ItemAffinityMesh"};
  Widget<Label> ExpansiveNameMesh{this, "ExpansiveNameMesh"}, ExpansiveMainText{this, "ExpansiveMainText"};
  // Bound to the same name as the button below, so this is the text on the button itself.
  Widget<Label> PlaceText{this, "PlaceButton"};
  ButtonWidget PlaceButton{this, "PlaceButton", &PetInteractableSelectionGui::PlaceClick};

  PetInteractableGuiModeType mode_{};
  // Only grows; the buttons not needed for the present list are inactive.
  std::vector<Ref<ItemButton>> buttons_;
  // Null until an item is clicked, and again at each opening.
  const LootItemTemplate* selected_ = nullptr;
};

}  // namespace omnira
