#pragma once

#include <memory>
#include <vector>

#include "columns/meter/WaiterDisplay.h"
#include "engine/scene/Manager.h"
#include "engine/tween/Curve.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/WidgetPool.h"

namespace omnira {

// The sonar boxes that the player waits for, in a row beside the depth meter. Each becomes a node of the
// column once the hook has travelled far enough.
class WaiterController final : public Manager<WaiterController> {
 public:
  static constexpr int MostWaiters = 3;
  // Time holds its breath for a sonar.
  static inline const Curve WaiterConsumeCurve{{0, 1}, {0.1f, 0.25f}, {0.85f, 0.25f}, {1, 1}};

  // They take part in this cast. With a treasure map on top they don't.
  bool WaiterEligible = true;
  std::vector<Ref<WaiterDisplay>> CurrentWaiters;

  void PreCastBegan();
  void CastBegan();
  void NotifyHookMovement(double metres);
  void CastFinished();
  void CastAborted() { CastFinished(); }

  bool Eligible() const { return WaiterEligible; }  // never in play
  // The first that has arrived, if any.
  WaiterDisplay* GetReadyWaiter() const;
  bool ShouldSpawnSonar() const;
  // Nothing comes while there are enough.
  void RollNewWaiterAndAdd();

  void OnCreated() override;
  void OnFirstRun() override { LoadExistingWaiters(); }
  void OnStep() override;

 private:
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};

  void LoadExistingWaiters();
  WaiterDisplay& Show(std::shared_ptr<WaiterDefinition> waiter);
  bool ShouldSpawnColumnOccupantNow() const;
  void DoWaiterConsume(WaiterDisplay& display);

  bool doneWaiterThisCast_ = false;  // as it began
  WidgetPool<WaiterDisplay> icons_;
};

}  // namespace omnira
