#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/juice/RisingTicks.h"
#include "shell/screens/Screen.h"
#include "shell/widgets/MultilevelProgressBar.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/launcher/CastQualityIndicator.h"
#include "upgrades/launcher/LauncherStatPanel.h"
#include "upgrades/projects/MasterPool.h"
#include "upgrades/shop/CardTable.h"
#include "upgrades/shop/CurrencyButton.h"
#include "upgrades/shop/DeckDisplay.h"

namespace omnira {

class ProjectOptionDisplay;
class ShopLessons;
struct CatapultRank;
struct ExperienceBreakpoint;
struct UpgradeRank;

// The launcher shop. Above, the launcher: its next rank for gold, its experience, what it can do. Below, a
// card game: two cards are dealt, the player buys one and the other is discarded. A second tab holds
// projects.
class SimpleShop final : public Screen<SimpleShop> {
 public:
  static constexpr int HiddenItemIndex = 10;

  // The screen.
  void ShowYourselfYouCoward();
  void DoClose();
  void HideYourselfYouBraver() override { DoClose(); }
  // A new player is kept in while there is something to buy.
  void CloseClick() override;
  // Unlike `IsShown`, not while it is going.
  static bool IsOpen() { return IsShown() && Get()->isOpen_; }
  void SetMode(bool upgrade);
  void UpdateLockStatus();

  // The launcher.
  Widget<CurrencyButton> LauncherQualityButton{this, "LauncherQualityButton"};
  Widget<MultilevelProgressBar> LauncherExperienceBar{this, "LauncherExperienceBar"};
  Widget<LauncherStatPanel> PowerPanel{this, "PowerPanel"}, ValuePanel{this, "ValuePanel"},
      SpeedPanel{this, "SpeedPanel"};
  void UpgradeLauncherRank();
  void BuyDown() { LauncherQualityButton->Hold(); }
  void BuyUp() { LauncherQualityButton->LetGo(); }
  void BoostLauncherExperience(int amountToAdd);
  void RefreshPanels();

  // The cards.
  CardTable Table;
  std::array<Ref<ShopOptionPanel>, 2> LiveCards;  // what lies in its slots
  // Only a card that lies in a slot can be bought.
  void DoPurchase(ShopOptionPanel& panelClicked);
  void ReshuffleClick();
  int GetActualDeckCount() const { return Table.DrawDeck.GetCount(); }

  // Projects.
  std::vector<Ref<ProjectOptionDisplay>> LivePODs;
  void NotifyJobStart(ProjectOptionDisplay& card);
  void NotifyJobRushed(ProjectOptionDisplay& card);
  void PleaseCollect(ProjectOptionDisplay& card);

  void OnCreated() override;
  void OnStep() override;
  void OnFocus(bool gained) override;

 private:
  friend class ShopLessons;

  // One deck action waits for the other, so that each can be seen.
  static constexpr float FirstDeckAddSeconds = 0.3f, ShuffleSeconds = 1.3f, NoShuffleSeconds = 0.5f,
                         DrawDelayAfterPurchaseSeconds = 0.05f;

  // SimpleShop.cpp
  void InitIfRequired();
  void CountVisit();
  std::vector<Button*> ButtonsThatKeepItOpen() const;
  void ShowUpgradeTab() { SetMode(true); }
  void ShowProjectTab() { SetMode(false); }
  void ListProjects();
  void UpdateProjects();

  // SimpleShopLauncher.cpp
  void WireLauncher();
  void SetUpLauncher();
  void SimpleShop_UpgradeCostsChanged() { RefreshPanels(); }
  void ShowNextRank();
  void SyncBoost(const CatapultRank& purchasedRank);
  void DoVisualCatchup(bool isMajor, const CatapultRank* purchasedRank);
  void SetOverageText();
  void LauncherLevelUpReached(int newBreakpoint);
  void LauncherExperienceTick(int newXPValue);
  void ShowExperienceUnlock(const ExperienceBreakpoint& bp);
  void DoLauncherBarSwell();
  void CheckPanelUpgradedByCustomUpgade(const UpgradeRank& rank);
  void DoBoostSoundCheck();
  void FinishLauncherAnimations();

  // SimpleShopDeck.cpp
  void WireDeck();
  void LayOutCards();
  void SimpleShop_UpgradeUnlocked(std::string_view notifierSourceHint, const UpgradeTemplate& card);
  void StepDeck();
  void AdmitPendingCard();
  void DrawToUpgradeFromPendingAnim(UpgradeDeck::Entry entry);
  void ProcessDrawToUpgradeAnimationComplete();
  void DoDiscardSwap();
  void DrawToSlot();
  void PlaceUpgradePanel(ShopOptionPanel& panel, int slotIndex);
  void ReconcileUpgradeSlot(int slotIndex);
  ShopOptionPanel& TakeSOPFromPool();
  void ReturnSOPToPool(ShopOptionPanel& thePanel);
  void ShowDeckCounts();
  Routine DoPeriReshuffle();
  void ReturnCard(ShopOptionPanel& ret, const DeckDisplay& pile);

  // SimpleShopPurchase.cpp
  void ShowGetText(const ShopOptionPanel& panel);
  void OfferAgain(ShopOptionPanel& panel);
  void FlyToIsland(ShopOptionPanel& panel);

  ButtonWidget UpgradePanelHeader{this, "UpgradePanelHeader", &SimpleShop::ShowUpgradeTab};
  ButtonWidget ProjectPanelHeader{this, "ProjectPanelHeader", &SimpleShop::ShowProjectTab};
  Widget<SceneObject> UpgradeMasterParent{this, "UpgradeMasterParent"};
  Widget<SceneObject> ProjectMasterParent{this, "ProjectMasterParent"}, ProjectList{this, "Content"};
  Widget<SceneObject> LockPanelParent{this, "LockPanelParent"};
  Widget<Image> UIBackgroundImage{this, "UIBackgroundImage"}, ProjectLockPanel{this, "ProjectLockPanel"};
  Widget<Image> CustomLockPanel{this, "CustomLockPanel"};
  Widget<Label> GoldText{this, "GoldText"};
  Ref<ShopLessons> lessons_;
  bool isOpen_ = false;
  Widget<MasterPool> ProjectPool{this, "ProjectPanelParent"};
  double lastVisTick_ = 0;

  Widget<CastQualityIndicator> LauncherStarPanel{this, "LauncherStarPanel"};
  Widget<SceneObject> LauncherBarParent{this, "LauncherBarParent"};
  Widget<SceneObject> ExperienceUnlockParticles{this, "ExperienceUnlockParticles"};
  Widget<Label> RankText{this, "RankText"}, OverageText{this, "OverageText"};
  Widget<Label> BoxValueBiomeMultiText{this, "BoxValueBiomeMultiText"};
  Widget<SceneObject> BiomeBonusTag{this, "BoxValueBiomeMultiText"};
  const ExperienceBreakpoint* currentBreakpoint_ = nullptr;  // none beyond the last one
  RisingTicks boostTicks_;
  bool somethingBoosted_ = false;

  Widget<DeckDisplay> UpgradeDeckDisplay{this, "UpgradeDeckDisplay"},
      DiscardDeckDisplay{this, "DiscardDeckDisplay"};
  Widget<SceneObject> DrawPlace{this, "DrawPlace"}, DiscardPlace{this, "DiscardPlace"};
  Widget<SceneObject> SOPParent{this, "SOPParent"}, NoCardsText{this, "NoCardsText"};
  Widgets<SceneObject> CardSlotHolders{this, "CardSlotHolder"};
  Widgets<ShopOptionPanel> CustomUpgradePanelStore{this, "CustomUpgradePanel"};  // the idle ones
  ButtonWidget ReshuffleButton{this, "ReshuffleButton", &SimpleShop::ReshuffleClick};
  ButtonWidget DiscardReshuffleButton{this, "DiscardReshuffleButton", &SimpleShop::ReshuffleClick};
  Widget<Label> RerollsText{this, "RerollsText"};
  float deckAddDelay_ = 0;
  float deckAddSeconds_ = FirstDeckAddSeconds;
  int cardsFlyingIn_ = 0;  // in the draw pile, but not yet counted on it
  RoutineHandle reshuffle_;
};

}  // namespace omnira
