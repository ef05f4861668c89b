/*
 * Shows the pet in a favourite slot, or a sign when there is none, with an image for the cooldown.
 * The SyncTo methods keep SyncedPet, picture and sign in step.
 */
#include "pets/teams/FavouritePetButton.h"

#include "foundation/definitions/Database.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/Favourites.h"

namespace omnira {

float FavouritePetButton::GetMyCooldown() const {
  return Favourites::CooldownOf(MyIndex);
}

void FavouritePetButton::SyncToPet(std::string_view petName) {
  if (petName.empty()) return SyncToNoPetSelected();
  SyncToChosen(Database::Get()->GetPetByName(petName));
}

void FavouritePetButton::SyncToChosen(const PetTemplate& pet) {
  SyncedPet = &pet;
  Pet->Show(pet.PetName);
  EmptySign->SetActive(false);
}

void FavouritePetButton::SyncToNoPetSelected() {
  SyncedPet = nullptr;
  Pet->Clear();
  EmptySign->SetActive(true);
}

void FavouritePetButton::OnLateStep() {
  CooldownImage->Object().SetActive(!Clickable());
  // The measure is the full time before bonuses, so a cooldown shortened to 150 starts at 0.5.
  CooldownImage->SetFillAmount(GetMyCooldown() / Favourites::FavouritePetCooldownTime);
}

}  // namespace omnira
