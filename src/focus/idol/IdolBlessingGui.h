#pragma once

#include <vector>

#include "engine/routine/Routine.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "focus/idol/Blessing.h"
#include "shell/screens/Screen.h"

namespace omnira {

// A blessing. All of it is the player's when the screen opens; then the idol rumbles and shows one reward
// with each press. The back key does nothing.
class IdolBlessingGui final : public Screen<IdolBlessingGui, Component> {
 public:
  ButtonWidget CloseOrProgressButton{this, "CloseOrProgressButton", &IdolBlessingGui::CloseClick};

  void ShowYourselfYouCoward();
  void HideYourselfYouBraver();
  void CloseClick();

  void RollRewards();
  void SetRewardDisplayToReward(const IdolReward& reward);
  static void ShakeForRarity(RarityClass rarity);

  void OnCreated() override;

 private:
  enum class Stage { Showing, WaitingForPress, AllShown };

  Routine VisuallyShowRolledRewards(std::vector<IdolReward> rewards);
  Routine Announce(int rewardCount);
  Routine WaitForPress();
  void Reveal(const IdolReward& reward);

  Widget<Label> IdolHappinessText{this, "IdolHappinessText"};
  Widget<CanvasGroup> MainRewardCG{this, "MainRewardCG"};
  Widget<Image> IdolRewardImage{this, "IdolRewardImage"}, RewardLight{this, "RewardLight"};
  Widget<Label> IdolRewardText{this, "IdolRewardText"};
  Widget<SceneObject> PopParent{this, "PopParent"}, Rays{this, "Rays"};
  Widget<CanvasGroup> CloseOrProgressCanvasGroup{this, "CloseOrProgressCanvasGroup"};
  Widget<Label> CollectBlessingText{this, "CloseOrProgressButton"};
  Stage stage_ = Stage::Showing;
};

}  // namespace omnira
