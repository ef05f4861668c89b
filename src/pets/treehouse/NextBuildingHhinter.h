#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace engine {
class Caption;
class Sprite;
}  // namespace engine

namespace omnira {

class WorldSpaceButton;

// The sign that offers the next part of the treehouse, where that will stand.
class NextBuildingHhinter final : public Manager<NextBuildingHhinter> {
 public:
  Ref<SceneObject> PanelParent;
  Ref<Caption> BuildText;
  Ref<WorldSpaceButton> TheButton;
  double SyncedCost = -1;  // gold

  void SyncToLifeSyncToReality();
  void SyncAffordability();
  void TheButton_OnTap();
  void ProcessPurchase();

  void OnCreated() override;
  void OnFirstRun() override { SyncToLifeSyncToReality(); }
  void OnStep() override;

 private:
  void MakeWayForNames();

  Ref<Sprite> sign_;
  float visible_ = 1;
};

}  // namespace omnira
