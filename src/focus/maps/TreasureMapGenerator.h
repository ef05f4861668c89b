#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Manager.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Prelude.h"

namespace omnira {

// Draws treasure maps: their wreck, their modifiers and the column that they lead down. A map is nobody's
// until it is pushed onto the player's stack. Distances are metres.
class TreasureMapGenerator : public Manager<TreasureMapGenerator> {
 public:
  // In place of a number of modifiers: as many as the rarity that is rolled has.
  static constexpr int AnyModCount = -1;
  // The hint of a golden map's node.
  static constexpr char GoldenHint[] = "GoldenSpecial";

  static std::shared_ptr<TreasureMap> GenerateTreasureMap(double lastCastDistance, int forcedModCount);
  // Without genesis it gets neither name, charges, depth nor column.
  static std::shared_ptr<TreasureMap> GenerateTreasureMap(const AugmentedWreckTemplate& wreck,
                                                          double lastCastDistance, int forcedModCount,
                                                          bool doGenesis);
  // The modifiers are taken off afterwards: name and column are still theirs.
  static std::shared_ptr<TreasureMap> GenerateModlessMap(const AugmentedWreckTemplate& wreck, int distance);
  static std::shared_ptr<TreasureMap> GenerateModlessMap(int distance, bool properOnly);
  static std::shared_ptr<TreasureMap> GenerateMyFirstMap();
  static std::shared_ptr<TreasureMap> GenerateGoldenMap();

  static const AugmentedWreckTemplate* RollRelevantWreck(double lastCastDistance, bool properWreckOnly);
  static std::vector<const AugmentedWreckTemplate*> GetWrecksForDepth(double depth, bool allowOver);
  // None where no further one fits the map.
  static const TreasureMapMod* RollValidModForMap(const TreasureMap& map, double lastCastDistance);
  static void DoColumnOccupantGenesis(TreasureMap& map);
};

}  // namespace omnira
