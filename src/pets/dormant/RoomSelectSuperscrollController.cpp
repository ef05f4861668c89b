/*
 * Turns the building lookup into the flat list of cells that the list view shows. InitData
 * collects, sorts and puts headings between the tiers; CompileData then has SetCell fill the cells
 * by index.
 */
#include "pets/dormant/RoomSelectSuperscrollController.h"

#include <algorithm>
#include <utility>

#include "engine/ui/ListView.h"
#include "foundation/definitions/Database.h"
#include "pets/records/BuildingTemplate.h"
#include "shell/widgets/ListLines.h"

namespace omnira {

namespace {

constexpr std::size_t Columns = 5;
constexpr int HighestTier = 3;

}  // namespace

void RoomSelectSuperscrollController::CompileData() {
  InitData();
  auto& list = Object().Get<ListView>();
  list.FillWith(this, &RoomSelectSuperscrollController::SetCell);
  list.Reload(GetItemCount());
}

void RoomSelectSuperscrollController::InitData() {
  std::vector<const BuildingTemplate*> blueprints;
  // Buildings that upgrade from another one are left out, as are tiers above HighestTier.
  for (const auto& [id, building] : Database::Get()->BuildingLookup)
    if (building->BuildingDisplayTier <= HighestTier && building->UpgradesFrom == -1)
      blueprints.push_back(building);
  std::ranges::sort(blueprints, {}, [](const BuildingTemplate* each) {
    // The negated tier puts the highest first; equal tiers go by BuildingID.
    return std::pair(-each->BuildingDisplayTier, each->BuildingID);
  });

  infoList.clear();
  for (int tier = 1; const BuildingTemplate* blueprint : blueprints) {
    // By the time the heading is written, tier holds the new value: going from 3 to 2 writes "Tier
    // 2".
    if (std::exchange(tier, blueprint->BuildingDisplayTier) != blueprint->BuildingDisplayTier)
      AddSpacedTextLine("Tier " + std::to_string(tier));
    infoList.push_back({.RoomName = blueprint->BuildingName});
  }
  AddSpacedTextLine("Keep going to\ndiscover more!");
}

void RoomSelectSuperscrollController::AddSpacedTextLine(std::string spacerText) {
  ListLines::AddSpacedTextLine(infoList, Columns, std::move(spacerText));
}

}  // namespace omnira
