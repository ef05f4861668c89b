#pragma once

namespace omnira {

class IslandFurnitureDisplay;
struct BuildingTemplate;

// What a piece of furniture drops when its time has come, and what that gives to whoever picks it up.
namespace FurnitureDrops {

void Drop(IslandFurnitureDisplay& display, const BuildingTemplate& level);

}  // namespace FurnitureDrops
}  // namespace omnira
