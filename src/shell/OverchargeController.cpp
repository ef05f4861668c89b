/*
 * Passes each method's name to NotBuilt. HasChargeReady() returns that result as a bool, and
 * SyncUp() doesn't read its argument.
 */
#include "shell/OverchargeController.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void OverchargeController::OnFirstRun() {
  NotBuilt("OverchargeController::OnFirstRun");
}
bool OverchargeController::HasChargeReady() const {
  return NotBuilt("OverchargeController::HasChargeReady");
}
void OverchargeController::ConsumeCharge() {
  NotBuilt("OverchargeController::ConsumeCharge");
}
void OverchargeController::SyncUp(bool) {
  NotBuilt("OverchargeController::SyncUp");
}

}  // namespace omnira
