/*
 * Opens the furniture screen on chosen catalogs and pieces. Browse opens a catalog and inspects
 * one piece in it; BrowseAtLevel first writes level, state and timer into the player's record, so
 * one piece can be shown in several stages.
 */
#include "foundation/definitions/Database.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/treehouse/Construction.h"
#include "pets/treehouse/FurnitureGui.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

void Browse(const char* catalog, const char* furniture) {
  FurnitureGui& screen = *FurnitureGui::Get();
  screen.ShowYourselfYouCoward(catalog);
  // The picker is looked up after the catalog has been opened, and the piece must belong to that
  // catalog, since the result is dereferenced.
  screen.InspectFurniture(*screen.GetPicker(furniture));
}

void BrowseAtLevel(const char* catalog, const char* furniture, int level, FurnitureState state) {
  const BuildingTemplate& piece = *Database::Get()->GetBuildingByName(furniture);
  // The status is found by the group of the piece, so the level set here counts for the whole
  // group.
  FurnitureStatus& status = *ThePlayer::Get()->GetFurnitureStatus(piece.FurnitureGroupID);
  status.FurnitureDevelopmentLevel = level;
  status.MyState = state;
  // Sets the timer to 0.6 of the wait for the next piece: 60 if that takes 100 seconds. The target
  // is looked up after the new level is written.
  status.TimeRegister = 0.6 * Construction::SecondsToWaitFor(*ThePlayer::Get()->GetUpgradeTargetBT(piece));
  Browse(catalog, furniture);
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfTreehouse() {
  using enum FurnitureState;
  return {
      {"FurnitureGui", "before-reset", [] { FurnitureGui::Get()->ShowYourselfYouCoward("Treehouse"); }},
      {"FurnitureGui:upgrade", "before-reset", [] { BrowseAtLevel("Treehouse", "Home Totem", 1, Active); }},
      {"FurnitureGui:locked", "before-reset", [] { BrowseAtLevel("Treehouse", "Golden Idol", 1, Active); }},
      {"FurnitureGui:building", "before-reset",
       [] { BrowseAtLevel("Treehouse", "Home Totem", 2, UnderConstruction); }},
      {"FurnitureGui:claim", "late-game",
       [] { BrowseAtLevel("Annexe", "Balloon", 2, ConstructedNotClaimed); }},
      {"FurnitureGui:complete", "late-game", [] { Browse("Parapet", "Lightning Rod"); }},
      {"FurnitureGui:loft", "late-game", [] { Browse("Loft Conversion", "Rainy Day Jar"); }},
  };
}

}  // namespace omnira
