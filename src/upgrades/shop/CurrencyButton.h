#pragma once

#include <optional>

#include "engine/scene/Callback.h"
#include "engine/ui/Widget.h"
#include "foundation/CurrencyType.h"
#include "foundation/Prelude.h"
#include "shell/widgets/HoldRepeat.h"
#include "shell/widgets/qzReactiveButton.h"
#include "upgrades/shop/UniversalCurrencyDisplay.h"

namespace omnira {

// A button with a price on it. It can be pressed while the player has the gold; whoever sells for tickets
// counts them when it is pressed.
class CurrencyButton final : public Component {
 public:
  Widget<qzReactiveButton> PurchaseButton{this, "PurchaseButton"};
  Widget<UniversalCurrencyDisplay> CostDisplay{this, "CostDisplay"};
  Callback<> BuyAgain;  // again and again while it is held; none for what is bought once

  void SyncToCost(double cost, CurrencyType currencyType);
  void SyncToCost(int cost, CurrencyType currencyType);
  // There is nothing left to buy.
  void ShowMaxed();
  void Hold();
  void LetGo() { hold_.LetGo(*PurchaseButton); }
  void StopRepeating() { hold_.Stop(); }

  void OnStep() override;

 private:
  void SyncAffordability();

  std::optional<double> goldCost_ = 1;  // none: nothing is on sale
  CurrencyType currencyType_ = CurrencyType::Gold;
  HoldRepeat hold_;
};

}  // namespace omnira
