/*
 * Plays the scan particles on a node, then adds waiters one after another through
 * WaiterController's real-time timers.
 */
#include "columns/SonarEffect.h"

#include "columns/WaiterController.h"
#include "engine/world/Particles.h"
#include "shell/Fricter.h"
#include "shell/Jukebox.h"

namespace omnira {

void SonarEffect::DoScan(SceneObject& node) {
  constexpr double FirstEcho = 0.3, BetweenEchoes = 0.1;
  Particles& scan = Particles::Create("ScanParticles", &node);
  scan.After(2, [&scan] { scan.Object().Destroy(); });

  // In real time, which the slow motion doesn't stretch.
  WaiterController& waiters = *WaiterController::Get();
  // Slow motion and sound start together with the first new waiter.
  waiters.AfterReal(FirstEcho, [] {
    Fricter::Get()->RequestFriction(WaiterController::WaiterConsumeCurve, 0.4f);
    Jukebox::Get()->Play("Sonar");
  });
  // Three waiters, at 0.3, 0.4 and 0.5 seconds.
  for (int i = 0; i < WaiterController::MostWaiters; ++i)
    waiters.AfterReal(FirstEcho + i * BetweenEchoes, [&waiters] { waiters.RollNewWaiterAndAdd(); });
}

}  // namespace omnira
