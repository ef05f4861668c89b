/*
 * Keeps a status for each pet that has come up, and works out from these who is on the island and
 * what the pets bring. SafeGetPetStatus is the way in: it builds and stores a status on the first
 * request, whereas UpdatePetStatus and UpdatePetLoveLevel expect one to be there. A pet is
 * visiting while its VisitTimeRemaining is above zero, which AddPetToIsland sets and the two
 * occupancy counts read.
 */
#include <algorithm>
#include <stdexcept>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/Helpers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/HardpointDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetAction.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

// Pets, and the island they visit.
namespace omnira {

namespace {

int HomeWreckNumber(const PetTemplate& pet) {
  const AugmentedWreckTemplate* home = Database::Get()->GetWreckByName(pet.HomeWreckName);
  // A pet whose home wreck is unknown or not a proper one counts as being from wreck 1, and so
  // arrives without love.
  return home && home->BaseWreck->IsProperWreck ? home->BaseWreck->WreckID : 1;
}

}  // namespace

std::shared_ptr<PetStatus> ThePlayer::SafeGetPetStatus(std::string_view petName) {
  if (petName.empty()) throw std::invalid_argument("Why are you asking for a empty/null pet, doof");
  // The stored pointer itself is handed out, so changes made through it reach the player's data.
  if (const auto* status = data.PetStatuses.Find(petName)) return *status;
  const auto status = GenerateFreshPetStatus(petName);
  data.PetStatuses.Add(petName, status);
  Flush();
  return status;
}

// Pets from deep wrecks arrive with some love.
std::shared_ptr<PetStatus> ThePlayer::GenerateFreshPetStatus(std::string_view petName) {
  constexpr int FirstDeepWreck = 6, HighestLevel = 16;
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  const int home = HomeWreckNumber(pet);
  auto status = std::make_shared<PetStatus>();
  if (home >= FirstDeepWreck) {
    // Home 6 gives level 1 and home 8 gives level 3; from home 21 on it stays at 16.
    const int level = std::min(home - FirstDeepWreck + 1, HighestLevel);
    const double reached = pet.GetLoveLevel(level - 1).LoveRequired;
    status->ActiveLoveLevel = level;
    // Starts 70% of the way between the two thresholds: with 100 and 200 the pet arrives with 170.
    status->CurrentLove = reached + 0.7 * (pet.GetLoveLevel(level).LoveRequired - reached);
  }
  status->CurrentGoalerLevel = home;
  return status;
}

void ThePlayer::UpdatePetStatus(const PetTemplate& pet, double newLove) {
  data.PetStatuses.At(pet.PetName)->CurrentLove = newLove;
  Flush();
}

void ThePlayer::UpdatePetLoveLevel(const PetTemplate& watchedPet, float newLove) {
  data.PetStatuses.At(watchedPet.PetName)->ActiveLoveLevel =
      watchedPet.GetLoveLevelForSpecificLoveValue(newLove);
}

std::shared_ptr<TimedEvent> ThePlayer::GetPetCooldown(std::string_view petName, PetAction action) {
  // May create and store a status, which is why this method isn't const.
  const auto status = SafeGetPetStatus(petName);
  switch (action) {
    case PetAction::Pet:
      return status->PetPetCooldown;
    case PetAction::Play:
      return status->PetPlayCooldown;
    case PetAction::Feed:
      return status->PetFeedCooldown;
  }
  return nullptr;
}

void ThePlayer::AddPetToIsland(const PetTemplate& pet, int hardpointIndex) {
  constexpr int VisitSeconds = 3600;
  const auto status = SafeGetPetStatus(pet.PetName);
  status->TotalVisitTime = 0;
  status->OccupiedHardpointIndex = hardpointIndex;
  // The filter may change the hour, but the result has to be above zero for the occupancy counts
  // to see the pet.
  status->VisitTimeRemaining =
      static_cast<float>(BattlefieldFilter::Get()->SimpleFilter(FilterRequest::PetVisitTime, VisitSeconds));
  status->RecalculateLoveGenerationRate(pet);
  if (const auto& income = PassiveIncome::Get()) income->HardRecalculatePassiveRate();
  Flush();
}

std::vector<std::string> ThePlayer::GetPetDiscoveredNames() const {
  std::vector<std::string> names;
  for (const auto& [name, status] : data.PetStatuses)
    if (status->Discovered && FindOwned(Database::Get()->PetLookup, name)) names.push_back(name);
  // Egghog is in the list even before it is discovered, and the count keeps it from appearing
  // twice.
  if (std::ranges::count(names, "Egghog") == 0) names.push_back("Egghog");
  return names;
}

// A pet has its status, with the levels that it brings along, as soon as any list shows its shadow.
int ThePlayer::GetTotalPetLevels() const {
  int levels = 0;
  for (const auto& [name, status] : data.PetStatuses)
    if (status->Discovered) levels += status->ActiveLoveLevel;
  return levels;
}

int ThePlayer::GetExcelPetCost() const {
  const bool isCheap =
      data.League == Helpers::FirstLeague || (data.League == "Focus" && data.timesAscended > 0);
  // Above machine level 1 the cost is 350 or 400, otherwise 400 or 500. The lower price of each
  // pair goes to the first league, and to Focus after at least one ascension.
  if (data.TicketMachineLevel > 1) return isCheap ? 350 : 400;
  return isCheap ? 400 : 500;
}

PetTeamStatus ThePlayer::GetTeamStatusFor(int teamID) const {
  return data.PetTeamStati.Get(teamID);
}

bool ThePlayer::PlayerOwnsOutfit(const PetTemplate& pet, const OutfitDefinition& outfit) {
  const auto isOf = [&](std::string_view kind) { return Contains(outfit.OutfitName, kind); };
  // The status is asked for just with an Excel outfit, so other outfits don't create one. An Excel
  // outfit can still be owned through the inventory when the pet itself isn't Excel.
  if (isOf("Classic") || (isOf("Excel") && SafeGetPetStatus(pet.PetName)->IsExcel)) return true;
  return data.OutfitInventory.Get(outfit.OutfitName);
}

bool ThePlayer::IsThisAFavouritePet(std::string_view petName) const {
  // An empty name would otherwise equal a favourite slot with nothing in it.
  if (petName.empty()) return false;
  return petName == data.FavouritePet1 || petName == data.FavouritePet2 || petName == data.FavouritePet3;
}

int ThePlayer::GetFavouritePetSlotsUnlocked() const {
  return BattlefieldFilter::Get()->SimpleFilter(FilterRequest::FavouritePetSlots, 0);
}

void ThePlayer::NotifyDropperChange(int change) {
  // Held at zero from below: 2 cached and a change of -3 give 0.
  cachedDroppersOwned_ = std::max(cachedDroppersOwned_ + change, 0);
}

int ThePlayer::GetFavouriteAwareOccupancy() const {
  const auto& pets = Database::Get()->PetLookup;
  return static_cast<int>(std::ranges::count_if(data.PetStatuses, [&](const auto& entry) {
    const auto& [name, status] = entry;
    // Favourites take up no room in this count, whereas GetOccupancyForHardpointIndex includes
    // them.
    return status->VisitTimeRemaining > 0 && pets.Has(name) && !IsThisAFavouritePet(name);
  }));
}

int ThePlayer::GetOccupancyForHardpointIndex(int hardpointIndex) const {
  const auto& pets = Database::Get()->PetLookup;
  return static_cast<int>(std::ranges::count_if(data.PetStatuses, [&](const auto& entry) {
    const auto& [name, status] = entry;
    return status->VisitTimeRemaining > 0 && status->OccupiedHardpointIndex == hardpointIndex &&
           pets.Has(name);
  }));
}

int ThePlayer::GetCapacityForHardpoint(const HardpointDefinition& hardpoint) const {
  return data.PlayerHardpoints.at(hardpoint.FloorNumber).Capacity;
}

int ThePlayer::GetHabitatLevelFor(HabitatType habitat) const {
  return data.HabitatLevels.Get(habitat);
}

bool ThePlayer::GetIslandElementAvailable(int element) const {
  // One number covers all elements: a highest purchase of 5 makes 5 and everything below it
  // available.
  return data.HighestIslandDevelopmentPurchased >= element;
}

}  // namespace omnira
