/*
 * Passes the name of the called method on to NotBuilt and leaves boxes, nodes and flags untouched.
 * None of the methods calls another or changes the controller itself, so no order of calls matters
 * among them here.
 */
#include "cast/CatchController.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void CatchController::ShowCatch(std::vector<Ref<ActivePullable>>,
                                std::vector<std::shared_ptr<ColumnOccupant>>) {
  NotBuilt("CatchController::ShowCatch");
}

void CatchController::LoadToDormantCatch(const HintedCatch&) {
  NotBuilt("CatchController::LoadToDormantCatch");
}

void CatchController::NotifyBoxComplete(ActivePullable&, bool) {
  NotBuilt("CatchController::NotifyBoxComplete");
}

void CatchController::SweeperCheck(ActivePullable&) {
  NotBuilt("CatchController::SweeperCheck");
}

void CatchController::ForceFinishPendingPullables() {
  NotBuilt("CatchController::ForceFinishPendingPullables");
}

void CatchController::SlightlyDelayedBuffExpiry(bool) {
  NotBuilt("CatchController::SlightlyDelayedBuffExpiry");
}

void CatchController::FinishBuffExpiry() {
  NotBuilt("CatchController::FinishBuffExpiry");
}

}  // namespace omnira
