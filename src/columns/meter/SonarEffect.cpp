/*
 * Shows a scan on the node and leaves the rest to timers of WaiterController, which roll a new
 * waiter at each echo.
 */
#include "columns/meter/SonarEffect.h"

#include "columns/meter/WaiterController.h"
#include "engine/world/Particles.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Jukebox.h"

namespace omnira {

void SonarEffect::DoScan(SceneObject& node) {
  constexpr double FirstEcho = 0.3, BetweenEchoes = 0.1;
  Particles& scan = Particles::Create("ScanParticles", &node);
  DestroyAfter(scan.Object(), 2);

  // In real time, which the slow motion doesn't stretch.
  WaiterController& waiters = *WaiterController::Get();
  waiters.AfterRealEvenIfHidden(FirstEcho, [] {
    Fricter::Get()->RequestFriction(WaiterController::WaiterConsumeCurve, 0.4f);
    Jukebox::Get()->Play("Sonar");
  });
  // One try for each place, 0.1 seconds apart. RollNewWaiterAndAdd does nothing once the row is
  // full, so surplus echoes are harmless.
  for (int i = 0; i < WaiterController::MostWaiters; ++i)
    waiters.AfterRealEvenIfHidden(FirstEcho + i * BetweenEchoes,
                                  [&waiters] { waiters.RollNewWaiterAndAdd(); });
}

}  // namespace omnira
