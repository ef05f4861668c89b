#pragma once

#include <vector>

#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"
#include "shell/screens/WayOut.h"
#include "upgrades/launcher/LauncherPanel.h"
#include "upgrades/projects/ProjectList.h"
#include "upgrades/shop/CardDealer.h"

namespace omnira {

class ShopLessons;

// The launcher shop. Above, the launcher and its next rank; below, a card game: two cards are dealt, the
// player buys one and the other is discarded. A second tab holds projects.
class SimpleShop final : public Screen<SimpleShop>, public IKeepsPlayerIn {
 public:
  static constexpr int HiddenItemIndex = 10;

  Widget<LauncherPanel> Launcher{this, "UpgradeMasterParent"};
  Widget<CardDealer> Cards{this, "UpgradeMasterParent"};
  Widget<ProjectList> Projects{this, "ProjectMasterParent"};

  void ShowYourselfYouCoward();
  void DoClose();
  void HideYourselfYouBraver() override { DoClose(); }
  // A new player who can buy something doesn't leave with nothing: who never buys gets nowhere.
  void CloseClick() override;
  bool KeepsPlayerIn() const override { return !ButtonsThatKeepItOpen().empty(); }
  // Unlike `IsShown`, not while it is going.
  static bool IsOpen() { return IsShown() && Get()->isOpen_; }
  void SetMode(bool upgrade);
  void UpdateLockStatus();

  void DoPurchase(ShopOptionPanel& panelClicked);
  void NotifyJobStart(ProjectOptionDisplay& card);
  void NotifyJobRushed(ProjectOptionDisplay& card);
  void PleaseCollect(ProjectOptionDisplay& card);

  void OnCreated() override;
  void OnFocus(bool gained) override;

 private:
  friend class ShopLessons;

  void InitIfRequired();
  void RefreshPanels();
  void SimpleShop_UpgradeCostsChanged() { RefreshPanels(); }
  void CountVisit();
  std::vector<Button*> ButtonsThatKeepItOpen() const;
  void ShowUpgradeTab() { SetMode(true); }
  void ShowProjectTab() { SetMode(false); }

  ButtonWidget UpgradePanelHeader{this, "UpgradePanelHeader", &SimpleShop::ShowUpgradeTab};
  ButtonWidget ProjectPanelHeader{this, "ProjectPanelHeader", &SimpleShop::ShowProjectTab};
  Widget<SceneObject> LockPanelParent{this, "LockPanelParent"};
  Widget<Image> UIBackgroundImage{this, "UIBackgroundImage"}, ProjectLockPanel{this, "ProjectLockPanel"};
  Widget<Image> CustomLockPanel{this, "CustomLockPanel"};
  Ref<ShopLessons> lessons_;
  bool isOpen_ = false;
  bool hasBought_ = false;  // in this visit
};

}  // namespace omnira
