/*
 * Forwards the calls on a block of the depth meter to NotBuilt; Target isn't touched by them.
 */
#include "columns/ColumnOccupantVisualisation.h"

#include "foundation/NotBuilt.h"

namespace omnira {

bool ColumnOccupantVisualisation::IsInRangeOfHookAtYPos(float, int) const {
  return NotBuilt("ColumnOccupantVisualisation::IsInRangeOfHookAtYPos");
}

void ColumnOccupantVisualisation::DoNonBlockingConsume() {
  NotBuilt("ColumnOccupantVisualisation::DoNonBlockingConsume");
}

void ColumnOccupantVisualisation::ShowAsClutched() {
  NotBuilt("ColumnOccupantVisualisation::ShowAsClutched");
}

}  // namespace omnira
