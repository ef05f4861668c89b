#pragma once

#include <optional>
#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/CurrencyType.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class UCDDisplayOptions : int { Standard = 1, Signed = 2, ExtraPrecise = 3 };

// An amount with the sign of its currency, grey if the player can't pay it.
class UniversalCurrencyDisplay final : public Component {
 public:
  Widget<Label> CostText{this, "CostText"};
  OptionalWidget<CanvasGroup> FadeGroup{this, "FadeGroup"};
  bool CaresAboutCanAfford = true;  // else the colour stays
  bool ForceNoIcon = false;

  // What there is. A fraction is rounded down.
  void SetGoldValue(int to, UCDDisplayOptions options, CurrencyType currencyType);
  void SetGoldValue(double to, CurrencyType currencyType, UCDDisplayOptions options);
  void SetGoldCost(int amount, bool canAfford, UCDDisplayOptions options, CurrencyType currencyType);
  void SetGoldCost(double amount, bool canAfford, UCDDisplayOptions options, CurrencyType currencyType);
  std::string GetSpriteMarkupForCurrency(CurrencyType currencyType) const;
  // In place of an amount.
  void ShowWord(std::string word, Color color);

 private:
  struct Shown {
    double Amount;
    bool IsWhole;
    UCDDisplayOptions Options;
    CurrencyType Currency;
    bool HasIcon;
    bool operator==(const Shown&) const = default;
  };
  // Whether it has to be written anew.
  bool Differs(const Shown& amount);
  void Write(const std::string& amount, UCDDisplayOptions options, CurrencyType currencyType);
  void SetColor(bool canAfford, CurrencyType currencyType);

  std::optional<Shown> shown_;
};

}  // namespace omnira
