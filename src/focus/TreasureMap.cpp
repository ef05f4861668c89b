/*
 * Turns the template of a map mod into one with rolled values, and finds the wreck that a map
 * names.
 */
#include "focus/TreasureMap.h"

#include "focus/ModRoll.h"
#include "foundation/Database.h"

namespace omnira {

RolledTreasureMapMod RolledTreasureMapMod::RollFromTemplate(const TreasureMapMod& fromTemplate) {
  const auto roll = [](const std::string& tag, float minBound, float maxBound) {
    // An empty tag yields 0 without a draw, so it doesn't advance the random sequence either.
    return tag.empty() ? 0 : RollModValue(minBound, maxBound);
  };
  const TreasureMapMod& mod = fromTemplate;
  // The values are rolled in the order written here; another order would give each a different
  // draw.
  return {
      .Template = mod,
      .RolledPrimaryValue = roll(mod.PrimaryTag, mod.PrimaryTagMin, mod.PrimaryTagMax),
      .RolledSecondaryValue = roll(mod.SecondaryTag, mod.SecondaryTagMin, mod.SecondaryTagMax),
      .RolledGenesisPrimaryValue =
          roll(mod.GenesisPrimaryTag, mod.GenesisPrimaryTagMin, mod.GenesisPrimaryTagMax),
      .RolledGenesisSecondaryValue =
          roll(mod.GenesisSecondaryTag, mod.GenesisSecondaryTagMin, mod.GenesisSecondaryTagMax),
  };
}

const AugmentedWreckTemplate* TreasureMap::GetMapType() const {
  return Database::Get()->GetWreckByName(MapTypeName);
}

}  // namespace omnira
