#pragma once

#include <memory>
#include <vector>

#include "columns/WaiterDisplay.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The sonar boxes that the player waits for, in a row beside the depth meter. Each becomes a node of the
// column once the hook has travelled far enough.
class WaiterController final : public Manager<WaiterController> {
 public:
  static constexpr int MostWaiters = 3;

  // They take part in this cast. With a treasure map on top they don't.
  bool WaiterEligible = true;
  std::vector<Ref<WaiterDisplay>> CurrentWaiters;

  void PreCastBegan();
  void CastBegan();
  void NotifyHookMovement(double metres);
  void CastFinished();
  void CastAborted();

  bool ShouldSpawnSonar() const;
  void RollNewWaiterAndAdd();
};

}  // namespace omnira
