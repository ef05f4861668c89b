/*
 * Builds a weighted chart of what a treasure map's wreck can yield, and rolls one pullable from
 * it.
 */
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/records/TreasureMap.h"
#include "foundation/RollChart.h"
#include "foundation/definitions/Database.h"

namespace omnira {

RollChart<const AugmentedPullableTemplate*> TreasureMap::GeneratePullables() const {
  using Box = const AugmentedPullableTemplate*;
  const AugmentedWreckTemplate* wreck = GetMapType();
  // An unknown map type throws here, before its wreck is read.
  if (!wreck) throw KeyNotFound(MapTypeName);
  std::vector<std::pair<Box, int>> weights;
  for (const std::string& name : wreck->BaseWreck->AllPullables) {
    const Box box = &Database::Get()->GetPullableByName(name);
    // A name that is listed twice enters once, so repeats don't raise its chance; the weight comes
    // from SpawnWeight alone.
    if (std::ranges::find(weights, box, &std::pair<Box, int>::first) == weights.end())
      weights.emplace_back(box, box->BaseTemplate->SpawnWeight);
  }
  return RollChart<Box>::GenerateRollChart(weights);
}

const AugmentedPullableTemplate& TreasureMap::RollPullable() const {
  return *GeneratePullables().Roll();
}

}  // namespace omnira
