#pragma once

#include <memory>
#include <vector>

#include "focus/records/TreasureMap.h"
#include "foundation/Prelude.h"

// Draws treasure maps: their wreck, their modifiers and the column that they lead down. A map is nobody's
// until it is pushed onto the player's stack. Distances are metres.
namespace omnira::TreasureMapGenerator {

// In place of a number of modifiers: as many as the rarity that is rolled has.
inline constexpr int AnyModCount = -1;
// The hint of a golden map's node.
inline constexpr char GoldenHint[] = "GoldenSpecial";

std::shared_ptr<TreasureMap> GenerateTreasureMap(double lastCastDistance, int forcedModCount);
// Without genesis it gets neither name, charges, depth nor column.
std::shared_ptr<TreasureMap> GenerateTreasureMap(const AugmentedWreckTemplate& wreck, double lastCastDistance,
                                                 int forcedModCount, bool doGenesis);
// The modifiers are taken off afterwards: name and column are still theirs.
std::shared_ptr<TreasureMap> GenerateModlessMap(const AugmentedWreckTemplate& wreck, int distance);
std::shared_ptr<TreasureMap> GenerateModlessMap(int distance, bool properOnly);
std::shared_ptr<TreasureMap> GenerateMyFirstMap();
std::shared_ptr<TreasureMap> GenerateGoldenMap();

const AugmentedWreckTemplate* RollRelevantWreck(double lastCastDistance, bool properWreckOnly);
std::vector<const AugmentedWreckTemplate*> GetWrecksForDepth(double depth, bool allowOver);
// None where no further one fits the map.
const TreasureMapMod* RollValidModForMap(const TreasureMap& map, double lastCastDistance);
void DoColumnOccupantGenesis(TreasureMap& map);

}  // namespace omnira::TreasureMapGenerator
