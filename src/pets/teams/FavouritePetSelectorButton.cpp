/*
 * Shows one pet of the selection list and reports a click on it. SyncToPet has to run before a
 * click, since the screen reads MySyncedPet from the button it is given.
 */
#include "pets/teams/FavouritePetSelectorButton.h"

#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/FavouritePetSelectionGui.h"
#include "pets/teams/ShareInSight.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void FavouritePetSelectorButton::SyncToPet(const PetTemplate& pet) {
  MySyncedPet = &pet;
  const bool isDiscovered = ThePlayer::Get()->SafeGetPetStatus(pet.PetName)->Discovered;
  Pet->ShowAsKnown(pet.PetName);
  NameText->SetText(isDiscovered ? pet.PetName : "???");
  FavouriteMark->SetActive(ThePlayer::Get()->IsThisAFavouritePet(pet.PetName));
  // ClaimClick reads this state back, so it also keeps an undiscovered pet from being reported.
  SelectButton->SetInteractable(isDiscovered);
}

void FavouritePetSelectorButton::ClaimClick() {
  if (SelectButton->Interactable()) FavouritePetSelectionGui::Get()->NotifySelection(*this);
}

void FavouritePetSelectorButton::OnLateStep() {
  PleaseAlphaTo(ShareInSight(Pet->Object()));
}

}  // namespace omnira
