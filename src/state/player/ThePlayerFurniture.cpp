/*
 * Answers what treehouse furniture the player has built and what could be built next. A name leads
 * through FirstLevelOf to the template of the first level, whose BuildingID finds the status, and
 * the level in that status picks the template of the present or the next level. The two catalogue
 * questions at the end run these steps over a catalogue and stop at the first hit.
 */
#include <algorithm>
#include <stdexcept>

#include "foundation/definitions/Database.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/FurnitureStatus.h"
#include "state/player/ThePlayer.h"

// The furniture of the treehouse. The first level of a group has the group's number, and each further level
// the next one.
namespace omnira {

namespace {

const BuildingTemplate& FirstLevelOf(std::string_view furnitureName) {
  if (const BuildingTemplate* building = Database::Get()->GetBuildingByName(furnitureName)) return *building;
  throw std::out_of_range("no furniture \"" + std::string(furnitureName) + "\"");
}

int LevelOf(const ThePlayer& player, const BuildingTemplate& building) {
  // The building has to be a first level, as its BuildingID serves as the group number. The status
  // is dereferenced without a test, so it must exist.
  return player.GetFurnitureStatus(building.BuildingID)->FurnitureDevelopmentLevel;
}

// Whether any furniture of the catalogue passes the test.
template <class Test>
bool HasAny(std::string_view catalogName, Test test) {
  return std::ranges::any_of(Database::Get()->CatalogTreeLookup.At(catalogName),
                             [&](const CatalogTreeItemDefinition& item) { return test(item.FurnitureName); });
}

}  // namespace

std::shared_ptr<FurnitureStatus> ThePlayer::GetFurnitureStatus(int furnitureGroupID) const {
  return data.FurnitureStatus.At(furnitureGroupID);
}

const BuildingTemplate& ThePlayer::GetUpgradeAwareBT(const BuildingTemplate& building) const {
  // Level 0 counts as 1, so unbuilt furniture shows its first level. In group 40, levels 0 and 1
  // give building 40, and level 3 gives 42.
  const int level = std::max(LevelOf(*this, building), 1);
  return *Database::Get()->BuildingLookup.At(building.BuildingID + level - 1);
}

const BuildingTemplate* ThePlayer::GetUpgradeTargetBT(const BuildingTemplate& building) const {
  // One past the present level: in group 40, level 0 gives 40 and level 3 gives 43.
  return Database::Get()->BuildingLookup.Get(building.BuildingID + LevelOf(*this, building));
}

TreePickerUnlockState ThePlayer::GetTreeStateForFurniture(std::string_view furnitureName) const {
  const auto isBuilt = [this](std::string_view name) { return LevelOf(*this, FirstLevelOf(name)) > 0; };
  // Comes before the catalogue lookup, so built furniture needs no catalogue entry.
  if (isBuilt(furnitureName)) return TreePickerUnlockState::OwnedAndDeveloped;
  const CatalogTreeItemDefinition* item = Database::Get()->GetCatalogTreeItemForFurniture(furnitureName);
  if (!item) throw std::out_of_range("no catalogue offers \"" + std::string(furnitureName) + "\"");
  // Dependents are read as requirements here, and an empty list counts as met.
  return std::ranges::all_of(item->Dependents, isBuilt) ? TreePickerUnlockState::UnownedButDoneTreeReqs
                                                        : TreePickerUnlockState::TreeReqsNotMet;
}

bool ThePlayer::HasPendingClaimForItemInCatalog(std::string_view catalogName) const {
  return HasAny(catalogName, [this](std::string_view name) {
    return GetFurnitureStatus(FirstLevelOf(name).FurnitureGroupID)->MyState ==
           FurnitureState::ConstructedNotClaimed;
  });
}

bool ThePlayer::IsReadyToBuildSomethingInThisCatalog(std::string_view catalogName) const {
  return HasAny(catalogName, [this](std::string_view name) {
    const BuildingTemplate& building = FirstLevelOf(name);
    const auto status = GetFurnitureStatus(building.BuildingID);
    const BuildingTemplate* next = GetUpgradeTargetBT(building);
    // Furniture that is already built passes too, since a further level counts; next is tested for
    // null before its cost is read.
    return status->MyState != FurnitureState::UnderConstruction &&
           GetTreeStateForFurniture(name) != TreePickerUnlockState::TreeReqsNotMet && next &&
           status->IsNextDevelopmentLevelStatRequirementUnlocked() && next->BuildGoldCost <= data.BankedGold;
  });
}

}  // namespace omnira
