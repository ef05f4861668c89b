#pragma once

#include <string>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/widgets/SingleLevelProgressBar.h"

namespace omnira {

struct BuildingTemplate;
struct FurnitureStatus;

// The panel about one piece of furniture, where it is built, upgraded and claimed. It has three faces: what
// the next level costs, what it still needs, and how far it is.
class BuildingObserver final : public Component {
 public:
  const BuildingTemplate* SyncedTemplate = nullptr;  // the piece's first level

  Widget<Label> NullSyncText{this, "NullSyncText"};
  Widget<Image> BuildingImage{this, "BuildingImage"};
  Widget<SceneObject> BuildingDetailsPanel{this, "BuildingDetailsPanel"};
  Widget<Label> BuildingNameMesh{this, "BuildingNameMesh"}, MainText{this, "MainText"};
  Widget<Label> SeperatorLabel{this, "SeperatorLabel"},
      NoUpgradeAvailableText{this, "NoUpgradeAvailableText"};

  ButtonWidget BuildButton{this, "BuildButton", &BuildingObserver::BuildClick};
  Widget<Label> BuildButtonText{this, "BuildButton"};
  Widget<Label> LockedRequirements{this, "LockedRequirements"};
  Widget<SceneObject> TreeLockNote{this, "TreeLockNote"};

  Widget<SceneObject> BuildInProgressParent{this, "BuildInProgressParent"}, BIPClock{this, "BIPClock"};
  Widget<Label> BIPName{this, "BIPName"}, BIPTimeRemains{this, "BIPTimeRemains"};
  Widget<Label> BIPCurrentMultiplier{this, "BIPCurrentMultiplier"};
  Widget<SingleLevelProgressBar> BuildInProgressProgressBar{this, "BuildInProgressProgressBar"};
  ButtonWidget BIPClaim{this, "BIPClaim", &BuildingObserver::ClaimPending};

  // With none it asks for a choice.
  void SyncToItem(const BuildingTemplate* test, bool gotTreePrereqs);
  void InitialInvokeDisplay();
  void BuildClick();
  void ClaimPending();
  // Nothing but the claim button can be pressed.
  void InsistOnClaim();

  static double GetBuildTimeReductionMod();  // never in play
  // What a level does, with its numbers filled in. What changes with the level stands in brackets.
  static std::string FancyDecode(const BuildingTemplate& bt);

  void OnStep() override;

 private:
  const FurnitureStatus& Status() const;
  void HideFaces();
  void SyncBuildingToStatRequirementsUnlocked(const BuildingTemplate& target);
  void SyncBuildingToLocked(const BuildingTemplate& target);
  void SyncToConstruction();
  void ShowProgress();
  void ShowOffer();
  void TeachAbout(const BuildingTemplate& built);

  bool gotTreePrereqs_ = false;
};

}  // namespace omnira
