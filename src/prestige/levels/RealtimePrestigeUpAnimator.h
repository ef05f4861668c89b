#pragma once

#include <optional>

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "prestige/fight/FightbarController.h"
#include "prestige/levels/LevelComparison.h"
#include "prestige/levels/LevelUp.h"
#include "shell/screens/Screen.h"
#include "upgrades/cards/ShopOptionPanel.h"

namespace omnira {

// An island level reached for the first time: the fight, what the level allows, and its card. The player
// stays at the old level until the card is collected.
class RealtimePrestigeUpAnimator final : public Screen<RealtimePrestigeUpAnimator, Component> {
 public:
  Widget<FightbarController> FightController{this, "FightController"};

  void ItsMorphinTime(int fromAL);
  void NotifyPassedTheTrial();
  void NotifyFightFail();

  void CollectRewardFromMainScreen();
  void ActualCollectReward();

  void OnCreated() override;
  void OnStep() override;

 private:
  Widget<Image> Darkener{this, "Darkener"};
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  Widget<LevelComparison> Comparison{this, "Comparison"};
  Widget<Particles> GoParticles{this, "GoParticles"};
  ButtonWidget CollectRewardButton{this, "CollectRewardButton",
                                   &RealtimePrestigeUpAnimator::CollectRewardFromMainScreen};

  Widget<SceneObject> RewardMessageParent{this, "RewardMessageParent"}, CardBack{this, "CardBack"};
  Widget<SceneObject> RewardCollectParticles{this, "RewardCollectParticles"};
  Widget<Label> YouGainedText{this, "YouGainedText"};
  Widget<ShopOptionPanel> CardReward{this, "CardReward"};
  ButtonWidget ActualCollectRewardButton{this, "ActualCollectRewardButton",
                                         &RealtimePrestigeUpAnimator::ActualCollectReward};

  // By a screen that came by itself: a hooked shop, the welcome after an absence.
  bool IsCovered() const;
  void PrepForNew();
  void Prefight();
  Routine ShowLevelUp();
  Routine DoActualRewardShow();
  Routine KeepInSuspense();
  Routine TurnCard();
  Routine LeaveWhenUncovered(void (RealtimePrestigeUpAnimator::*leave)());
  void CloseAfterLoss();
  void CloseGui();
  void ShowBoosterGain();

  std::optional<LevelUp> step_;
};

}  // namespace omnira
