#pragma once

#include "engine/ui/Widget.h"
#include "foundation/CurrencyType.h"
#include "foundation/Prelude.h"
#include "shell/qzReactiveButton.h"
#include "upgrades/UniversalCurrencyDisplay.h"

namespace omnira {

// A button with a price on it.
class CurrencyButton final : public Component {
 public:
  Widget<qzReactiveButton> PurchaseButton{this, "PurchaseButton"};
  Widget<UniversalCurrencyDisplay> CostDisplay{this, "CostDisplay"};
  bool IsLauncherCostRepeater = false;  // buys launcher ranks again and again while it is held

  void SyncToCost(double cost, bool force, CurrencyType currencyType);
  void SyncToCost(int cost, bool force, CurrencyType currencyType);
  void SyncAffordability(bool force);
};

}  // namespace omnira
