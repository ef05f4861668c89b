/*
 * Keeps the three favourite slots in the player's data and swaps the pets in them. SlotAt gives
 * references into that data, so writing through them changes it directly. Choose also starts the
 * cooldown, sees to the new pet's stay on the island and flushes at the end.
 */
#include "pets/teams/Favourites.h"

#include <utility>

#include "foundation/definitions/Database.h"
#include "missions/records/Lessons.h"
#include "pets/island/IslandLife.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::Favourites {
namespace {

struct Slot {
  std::string& Name;
  float& Cooldown;
};

Slot SlotAt(int slot) {
  PlayerData& data = ThePlayer::Get()->data;
  if (slot == 1) return {data.FavouritePet1, data.FavouritePet1ChangeCooldown};
  if (slot == 2) return {data.FavouritePet2, data.FavouritePet2ChangeCooldown};
  // Any number but 1 and 2 means the third slot.
  return {data.FavouritePet3, data.FavouritePet3ChangeCooldown};
}

bool IsKnown(const std::string& petName) {
  return Database::Get()->PetLookup.Has(petName);
}

// Unless it has another slot.
void LetGo(const std::string& petName) {
  ThePlayer& player = *ThePlayer::Get();
  if (!IsKnown(petName) || player.IsThisAFavouritePet(petName)) return;
  if (IslandManager::Get()->YouGotAnyOfThem(petName))
    IslandLife::Get()->SendHome(Database::Get()->GetPetByName(petName), *player.SafeGetPetStatus(petName));
}

}  // namespace

const std::string& NameIn(int slot) {
  // Static, because the function returns a reference that has to outlive the call.
  static const std::string None;
  const std::string& name = SlotAt(slot).Name;
  return IsKnown(name) ? name : None;
}

float CooldownOf(int slot) {
  return SlotAt(slot).Cooldown;
}

void Choose(int slot, const PetTemplate& pet) {
  const auto [name, cooldown] = SlotAt(slot);
  // The new name is written before LetGo looks at the favourites, so the old pet no longer counts
  // through this slot. Choosing the same pet again leaves it a favourite, and it isn't sent home.
  LetGo(std::exchange(name, pet.PetName));
  // A divider of 2 turns 300 seconds into 150.
  cooldown = FavouritePetCooldownTime /
             BattlefieldFilter::Get()->SimpleFilter(FilterRequest::FavouritePetCooldownDivider, 1.0f);

  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  // Below 0 the pet isn't visiting and has to be spawned; otherwise it is already there and just
  // needs its buffs registered anew.
  if (status.VisitTimeRemaining < 0) {
    IslandManager::Get()->SimpleSpawnPet(pet, status, true, false);
  } else {
    status.RegisterBuffs(pet);  // without an end from now on
  }
  IslandManager::Get()->UpdateCapacityDisplay();
  ThePlayer::Get()->SetTutorialViewed(Lessons::FavouritePetExplain);  // who has chosen needs no guide to it
  ThePlayer::Get()->Flush();
}

}  // namespace omnira::Favourites
