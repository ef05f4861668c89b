#pragma once

#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/juice/RisingTicks.h"
#include "shell/widgets/MultilevelProgressBar.h"
#include "upgrades/launcher/CastQualityIndicator.h"
#include "upgrades/launcher/LauncherStatPanel.h"
#include "upgrades/shop/CurrencyButton.h"

namespace omnira {

struct CatapultRank;
struct ExperienceBreakpoint;
struct UpgradeRank;

// The launcher in its shop: its next rank for gold, its experience, and what it can do.
class LauncherPanel final : public Component {
 public:
  Widget<CurrencyButton> LauncherQualityButton{this, "LauncherQualityButton"};
  Widget<MultilevelProgressBar> LauncherExperienceBar{this, "LauncherExperienceBar"};
  Widget<LauncherStatPanel> PowerPanel{this, "PowerPanel"}, ValuePanel{this, "ValuePanel"},
      SpeedPanel{this, "SpeedPanel"};

  // Shows the launcher as it is at the beginning of a visit.
  void SetUp();
  // What it can do may have changed, and what its next rank costs.
  void RefreshPanels();
  void UpgradeLauncherRank();
  // The bar moves up to the experience that there is now.
  void BoostLauncherExperience();
  // The numbers that a bought card raises count up.
  void CheckPanelUpgradedByCustomUpgade(const UpgradeRank& rank);
  Event<> ExperienceUnlocked;  // a message about it is on its way
  // What still counts up jumps to its end.
  void FinishAnimations();
  void EndVisit();

  void OnCreated() override;
  void OnStep() override;

 private:
  void BuyDown() { LauncherQualityButton->Hold(); }
  void BuyUp() { LauncherQualityButton->LetGo(); }
  void ShowNextRank();
  void SyncBoost(const CatapultRank& purchasedRank);
  void DoVisualCatchup(bool isMajor, const CatapultRank* purchasedRank);
  void SetOverageText();
  void LauncherLevelUpReached(int newBreakpoint);
  void LauncherExperienceTick(int newXPValue);
  void ShowExperienceUnlock(const ExperienceBreakpoint& bp);
  void DoLauncherBarSwell();
  void DoBoostSoundCheck();

  Widget<Label> GoldText{this, "GoldText"}, RankText{this, "RankText"}, OverageText{this, "OverageText"};
  Widget<CastQualityIndicator> LauncherStarPanel{this, "LauncherStarPanel"};
  Widget<SceneObject> LauncherBarParent{this, "LauncherBarParent"};
  Widget<SceneObject> ExperienceUnlockParticles{this, "ExperienceUnlockParticles"};
  Widget<Label> BoxValueBiomeMultiText{this, "BoxValueBiomeMultiText"};
  Widget<SceneObject> BiomeBonusTag{this, "BoxValueBiomeMultiText"};
  const ExperienceBreakpoint* currentBreakpoint_ = nullptr;  // none before the first visit
  RisingTicks boostTicks_;
  bool somethingBoosted_ = false;
  bool isVisited_ = false;
};

}  // namespace omnira
