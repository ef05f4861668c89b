/*
 * Hands the name of the called method to NotBuilt and uses none of the arguments, which is why
 * they have no names here. Where boxes are due, the result of NotBuilt is returned and has to
 * convert to Boxes. PopulatePullable returns nothing and leaves the box as it got it.
 */
#include "cast/CatchCalculator.h"

#include "foundation/NotBuilt.h"

namespace omnira {

CatchCalculator::Boxes CatchCalculator::GenerateCatch(const std::vector<std::shared_ptr<ColumnOccupant>>&) {
  return NotBuilt("CatchCalculator::GenerateCatch");
}

CatchCalculator::Boxes CatchCalculator::GeneratePullables(const ColumnOccupant&,
                                                          std::span<const AugmentedPullableTemplate* const>) {
  return NotBuilt("CatchCalculator::GeneratePullables");
}

void CatchCalculator::PopulatePullable(ActivePullable&, const ColumnOccupant&) {
  NotBuilt("CatchCalculator::PopulatePullable");
}

CatchCalculator::Boxes CatchCalculator::GeneratePullablesFromHint(
    std::span<const std::shared_ptr<HintedPullable>>) {
  return NotBuilt("CatchCalculator::GeneratePullablesFromHint");
}

CatchCalculator::Boxes CatchCalculator::GeneratePullablesFromHintedCatch(const HintedCatch&) {
  return NotBuilt("CatchCalculator::GeneratePullablesFromHintedCatch");
}

}  // namespace omnira
