/*
 * Tells whether the player's counters allow the next level of a furniture group.
 */
#include "pets/records/FurnitureStatus.h"

#include <algorithm>

#include "foundation/definitions/Database.h"
#include "pets/records/BuildingTemplate.h"

namespace omnira {

bool FurnitureStatus::IsNextDevelopmentLevelStatRequirementUnlocked() const {
  // With group 100 and 2 levels claimed this looks up 102, the third level. No such building means
  // false; one without requirements means true.
  const BuildingTemplate* next = Database::Get()->BuildingLookup.Get(GroupID + FurnitureDevelopmentLevel);
  return next && std::ranges::all_of(next->BuildingPrereqs, &BuildingBuildRequirement::IsSatisfied);
}

}  // namespace omnira
