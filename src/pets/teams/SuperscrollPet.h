#pragma once

#include <string>

#include "pets/teams/FavouritePetSelectorButton.h"

namespace omnira {

// An entry of the list of all pets: a pet, some words, or neither.
struct SuperscrollPetInfo {
  const PetTemplate* Pet = nullptr;
  std::string Words;
};

// A cell of that list.
class SuperscrollPet final : public Component {
 public:
  void ConfigureCell(const SuperscrollPetInfo& info) {
    AlternateText->SetText(info.Words);
    Selector->Object().SetActive(info.Pet);
    if (info.Pet) Selector->SyncToPet(*info.Pet);
  }

 private:
  Widget<FavouritePetSelectorButton> Selector{this, "Selector"};
  Widget<Label> AlternateText{this, "AlternateText"};
};

}  // namespace omnira
