/*
 * The steps of a cast, the sonar question and the roll of a waiter each go to NotBuilt under their
 * own name. None of them touches CurrentWaiters or WaiterEligible.
 */
#include "columns/WaiterController.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void WaiterController::PreCastBegan() {
  NotBuilt("WaiterController::PreCastBegan");
}

void WaiterController::CastBegan() {
  NotBuilt("WaiterController::CastBegan");
}

void WaiterController::NotifyHookMovement(double) {
  NotBuilt("WaiterController::NotifyHookMovement");
}

void WaiterController::CastFinished() {
  NotBuilt("WaiterController::CastFinished");
}

void WaiterController::CastAborted() {
  NotBuilt("WaiterController::CastAborted");
}

bool WaiterController::ShouldSpawnSonar() const {
  return NotBuilt("WaiterController::ShouldSpawnSonar");
}

// SonarEffect::DoScan calls this MostWaiters times, 0.1 seconds apart.
void WaiterController::RollNewWaiterAndAdd() {
  NotBuilt("WaiterController::RollNewWaiterAndAdd");
}

}  // namespace omnira
