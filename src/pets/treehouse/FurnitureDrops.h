#pragma once

namespace omnira {

class IslandFurnitureDisplay;
struct BuildingTemplate;
struct OwedGain;

// What a piece of furniture drops when its time has come, and what that gives to whoever picks it up.
namespace FurnitureDrops {

void Drop(IslandFurnitureDisplay& display, const BuildingTemplate& level);
// The same as before the game ended, and this too is picked up for the player.
void DropAgain(IslandFurnitureDisplay& display, const BuildingTemplate& level, const OwedGain& made);

}  // namespace FurnitureDrops
}  // namespace omnira
