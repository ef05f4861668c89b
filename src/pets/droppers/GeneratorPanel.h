#pragma once

#include "engine/scene/Callback.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"
#include "pets/care/RequirementDisplay.h"
#include "pets/records/Generator.h"
#include "shell/widgets/HoldRepeat.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "shell/widgets/qzReactiveButton.h"

namespace omnira {

// One generator on the inspection screen: it builds droppers from items until there are enough, then sells
// the limit break that raises their level.
class GeneratorPanel final : public Component {
 public:
  Widget<RequirementDisplay> FirstReqDisplay{this, "FirstReqDisplay"};
  Widget<RequirementDisplay> SecondReqDisplay{this, "SecondReqDisplay"};
  Widget<qzReactiveButton> BuildButton{this, "BuildButton"};
  ButtonWidget LimitButton{this, "LimitButton", &GeneratorPanel::LimitClick};
  Widget<Label> TotalIncomeRateMesh{this, "TotalIncomeRateMesh"};
  Event<> LimitBroken;

  void SyncTo(const PetTemplate& pet, std::shared_ptr<PetStatus> status, bool firstGen);
  void SyncCounts();
  void NotifyInspectionGuiClose();

  void BuildClick();
  void LimitClick();
  // The build button is pressed, and let go.
  void BuyDown();
  void BuyUp();

  void OnCreated() override;
  void OnDeactivated() override { NotifyInspectionGuiClose(); }
  void OnStep() override;

 private:
  void SyncAll();
  void UpdatePrestigeBar();
  void SyncBuildAvailabilty();
  void ShowRatePopup();
  void RepeatWhileHeld();

  Widget<Label> BuildText{this, "BuildButton"}, LimitText{this, "LimitButton"};
  Widget<Label> TotalCountMesh{this, "TotalCountMesh"}, PrestigeLevel{this, "PrestigeLevel"};
  Widget<SingleLevelProgressBar> PrestigeProgress{this, "PrestigeProgress"};
  Widget<SceneObject> Popups{this, "Popups"};

  std::shared_ptr<PetStatus> status_;
  Generator generator_;
  HoldRepeat hold_;
};

}  // namespace omnira
