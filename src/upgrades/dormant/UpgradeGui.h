#pragma once

#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"
#include "upgrades/dormant/UpgradeCard.h"

namespace omnira {

enum class UpgradeGuiMode : int { ShowingAttainedUpgrade = 0, SelectingNextUpgrade = 1, ClosingSelf = 2 };

// An earlier way to get cards: a finished project is celebrated, then the player chooses the next of three.
// The picture of the project under way rests on the left button.
class UpgradeGui final : public Screen<UpgradeGui, Component> {
 public:
  UpgradeGuiMode CurrentMode = UpgradeGuiMode::ShowingAttainedUpgrade;
  ButtonWidget LeftButton{this, "LeftButton", &UpgradeGui::LeftClick};
  ButtonWidget RightButton{this, "RightButton", &UpgradeGui::RightClick};
  Widgets<UpgradeCard> Options{this, "Option"};
  Ref<UpgradeCard> SelectedCard;

  // Every rank of the card is at work from now on.
  void UpgradeFinishedResearch(const UpgradeTemplate& pendingUpgrade);
  void ShowYourStuff();
  void NotifyCardClick(UpgradeCard& card);
  void LeftClick();
  void RightClick();
  void Activate();
  void Deactivate();
  void EphemeralHasReturned();

 private:
  Routine Celebrate(const UpgradeTemplate* card);
  Routine HideAndSwitch();
  Routine OfferChoices();
  Routine ConfirmNextProject();
  void MakeEphemeralIcon(const Image& original, float scale);
  void Describe(const UpgradeTemplate& card);

  Widget<Image> LeftImage{this, "LeftButton"}, RightImage{this, "RightButton"};
  Widget<Label> UpgradeName{this, "UpgradeName"}, UpgradeText{this, "UpgradeText"};
  Widget<Label> UpgradeCompleteCelebrationText{this, "UpgradeCompleteCelebrationText"};
  Widget<Image> UpgradeSelector{this, "UpgradeSelector"}, ShopButtonImage{this, "ShopButtonImage"};
  Widget<SceneObject> UpgradeCelebrationParticles{this, "UpgradeCelebrationParticles"};
  Widget<SceneObject> UpgradeHappyBacker{this, "UpgradeHappyBacker"};
  Ref<Image> ephemeralUpgradeIcon_;
};

}  // namespace omnira
