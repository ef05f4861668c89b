/*
 * RollNodeIdentity returns NotBuilt's result; depth and both flags go unused.
 */
#include "columns/WreckController.h"

#include "foundation/NotBuilt.h"

namespace omnira {

const AugmentedWreckTemplate* WreckController::RollNodeIdentity(int, bool, bool) {
  return NotBuilt("WreckController::RollNodeIdentity");
}

}  // namespace omnira
