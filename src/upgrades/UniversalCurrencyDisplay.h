#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/CurrencyType.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class UCDDisplayOptions : int { Standard = 1, Signed = 2, ExtraPrecise = 3 };

// An amount with the sign of its currency, pale if the player can't pay it.
class UniversalCurrencyDisplay final : public Component {
 public:
  Widget<Label> CostText{this, "CostText"};
  OptionalWidget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  bool CaresAboutCanAfford = true;  // else the colour stays
  bool ForceNoIcon = false;

  void SetGoldValue(int to, UCDDisplayOptions options, CurrencyType currencyType);
  void SetGoldValue(double to, CurrencyType currencyType, UCDDisplayOptions options);
  void SetGoldCost(int amount, bool canAfford, UCDDisplayOptions options, CurrencyType currencyType);
  void SetGoldCost(double amount, bool canAfford, UCDDisplayOptions options, CurrencyType currencyType);
};

}  // namespace omnira
