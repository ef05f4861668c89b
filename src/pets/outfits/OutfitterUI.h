#pragma once

#include <string_view>

#include "pets/island/PetView.h"
#include "pets/outfits/OutfitDisplayButton.h"
#include "pets/outfits/TrinketDisplay.h"
#include "shell/screens/Screen.h"

namespace omnira {

// What a pet can wear, and the trinkets that it has. An outfit is on as soon as it is chosen.
class OutfitterUI final : public Screen<OutfitterUI> {
 public:
  const PetTemplate* SyncedPet = nullptr;

  void ShowYourselfYouCoward(const PetTemplate& pet);
  void SyncToPet(std::string_view petName);
  void SyncPetPackage();
  void PreviewOutfit(const OutfitDefinition& outfit);
  // Only now the pet changes on the island.
  void CloseClick() override;

 private:
  void SyncOutfits();
  void SyncTrinkets();

  Widget<PetView> Pet{this, "Pet"};
  Widget<Label> ActiveOutfitText{this, "ActiveOutfitText"};
  Widgets<OutfitDisplayButton> OutfitDisplays{this, "Outfit"};
  Widgets<TrinketDisplay> TrinketDisplays{this, "Trinket"};
};

}  // namespace omnira
