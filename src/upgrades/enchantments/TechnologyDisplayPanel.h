#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/widgets/HoldRepeat.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "shell/widgets/qzReactiveButton.h"
#include "upgrades/enchantments/EnchantmentRules.h"

namespace omnira {

// An enchantment in its list: what it does, how many of its ranks are bought, and the button for the next.
// A locked one only says what it asks for.
class TechnologyDisplayPanel final : public Component {
 public:
  Widget<qzReactiveButton> BuyButton{this, "BuyButton"};
  Widget<Label> BuyText{this, "BuyButton"}, DescriptionText{this, "DescriptionText"};
  Widget<Label> AlternateText{this, "LockedText"};
  const UpgradeTemplate* SyncedTech = nullptr;

  void GeneralSync(const UpgradeTemplate& toTech, EnchantmentRules::Reach reach);
  void JustRefresh() { GeneralSync(*SyncedTech, reach_); }
  bool CanBuy() const { return BuyButton->Object().Active() && BuyButton->Interactable(); }
  void BuyClick();
  void BuyDown() { hold_.HoldAnew(); }
  void BuyUp() { hold_.LetGo(*BuyButton); }

  void OnCreated() override;
  void OnStep() override;

 private:
  void ShowOpen();
  void SyncAffordability();

  Widget<SceneObject> ActiveParent{this, "ActiveParent"}, AlternateImage{this, "AlternateImage"};
  Widget<SceneObject> CompleteImage{this, "CompleteImage"};
  Widget<SingleLevelProgressBar> ProgressDisplay{this, "ProgressDisplay"};
  Widget<Label> RankText{this, "ProgressDisplay"};
  Widget<Image> BiomeIcon{this, "BiomeIcon"};
  EnchantmentRules::Reach reach_;
  double cost_ = 1;
  HoldRepeat hold_;
};

}  // namespace omnira
