#pragma once

#include "engine/scene/Manager.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/input/GameState.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

class ActiveLootItem;
struct UpgradeTemplate;

// The launcher shop's place on the home view: its button and the banked gold.
class ShopController : public Manager<ShopController> {
 public:
  Widget<UniversalCurrencyDisplay> BankedDisplay{this, "BankedDisplay"};
  Widget<Label> PassiveRateDisplay{this, "PassiveRateText"};

  void Init() { ShowGold(); }
  void OnStep() override { ShowGold(); }
  // A collected item flies into the shop button. Its gold is banked when it arrives, unless it only looks so.
  void ConsumeMe(ActiveLootItem& item, bool visualOnly);
  // Opens the shop, or closes it.
  void ClickedyClick();
  void WithdrawFromBank(double cost);

  // Play never calls these, nor does it set the card. The project is finished: the button hops until it is
  // pressed, and what the player did waits for the celebration.
  void ProcessGet();
  const UpgradeTemplate* PendingUpgrade = nullptr;
  GameState ModeToPopBackTo = GameState::ViewingHome;
  void UpdatePassiveRateDisplay(double calculatedPassiveRate);

 private:
  void ShowGold();
  void CelebrateProject();

  Tween completeAndWaiting_;
  Vec3 buttonPlace_;
};

}  // namespace omnira
