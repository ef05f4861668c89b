#pragma once

#include <vector>

#include "engine/ui/ListView.h"
#include "pets/teams/SuperscrollPet.h"
#include "shell/screens/Screen.h"

namespace omnira {

class FavouritePetButton;

// All pets, from the nearest biome to the farthest, to pick a favourite from.
class FavouritePetSelectionGui final : public Screen<FavouritePetSelectionGui> {
 public:
  void ShowYourselfYouCoward(FavouritePetButton& sourceButton);
  void NotifySelection(const FavouritePetSelectorButton& chosen);
  void SetPetStati();
  // In the lesson about favourites one has to be picked.
  void CloseClick() override;

  void OnCreated() override;

 private:
  void SetCell(SuperscrollPet& cell, int index) { cell.ConfigureCell(infoList_[index]); }

  Widget<ListView> Pets{this, "Pets"};

  Ref<FavouritePetButton> sourceButton_;
  std::vector<SuperscrollPetInfo> infoList_;
};

}  // namespace omnira
