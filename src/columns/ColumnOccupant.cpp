/*
 * Forwards each call on a column occupant to NotBuilt with the method's name, leaving the occupant
 * unchanged.
 */
#include "columns/ColumnOccupant.h"

#include "foundation/NotBuilt.h"

namespace omnira {

float ColumnOccupant::GetDepth() const {
  return NotBuilt("ColumnOccupant::GetDepth");
}

void ColumnOccupant::DoFrameUpdate() {
  NotBuilt("ColumnOccupant::DoFrameUpdate");
}

const WreckTemplate* ColumnOccupant::GetWreckTemplate() const {
  return NotBuilt("ColumnOccupant::GetWreckTemplate");
}

void ColumnOccupant::InitToDepthBasedRandom(float) {
  NotBuilt("ColumnOccupant::InitToDepthBasedRandom");
}

void ColumnOccupant::InitWreckAndDepthOnly(const AugmentedWreckTemplate&, int) {
  NotBuilt("ColumnOccupant::InitWreckAndDepthOnly");
}

// Four ints and two bools follow each other, so swapped arguments compile without complaint.
void ColumnOccupant::InitExplicit(const AugmentedWreckTemplate&, int, int, int, int, bool, bool) {
  NotBuilt("ColumnOccupant::InitExplicit");
}

}  // namespace omnira
