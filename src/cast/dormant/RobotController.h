#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActiveLootItem;
class ActivePullable;

// Plays by itself and in a hurry, for whoever tests the game: casts for the deepest node in reach, opens the
// boxes, collects the items and closes what they open. With the developer keys on, 5 starts it and 6 stops
// it.
class RobotController final : public Manager<RobotController> {
 public:
  bool RobotActive = false;

  // The next cast follows in a moment.
  void NotifyCastComplete();

  void OnStep() override;

 private:
  Routine TargetRoutine();
  Routine PullAndOpen();
  Routine CollectItemsRobot();
  Routine Collect(Ref<ActiveLootItem> item);
  Routine DelayedRepeat();
  Routine UnscaledWait(float timeToWait, float timeScale = 10);

  Routine ReportCardRobot(Ref<ActiveLootItem> item);
  Routine PerkRobot(Ref<ActiveLootItem> item);
  Routine TreasureMapRobot(Ref<ActiveLootItem> item);
  Routine EggRobot(Ref<ActiveLootItem> item);
  Routine JinglesShoppeRobot(Ref<ActiveLootItem> item);
  Routine CatalogRobot(Ref<ActiveLootItem> item);
  Routine RadoziRobot(Ref<ActivePullable> box);
};

}  // namespace omnira
