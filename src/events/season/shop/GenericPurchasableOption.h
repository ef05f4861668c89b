#pragma once

#include <string>
#include <vector>

#include "events/season/GenericReward.h"
#include "foundation/CurrencyType.h"

namespace omnira {

// An offer of a season's shop. It can be bought once.
struct GenericPurchasableOption {
  int id = 0;  // saves hold it; lower ones are offered first
  std::string OptionName;
  double OptionCost = 0;
  std::string OptionDescription;
  std::vector<GenericReward> PurchaseReward;
  CurrencyType OptionCurrency = CurrencyType::Jingle;

  // It gives nothing at once, but makes every purchase raise the income.
  bool IsCalendar() const { return OptionName.find("Countdown") != OptionName.npos; }
};

}  // namespace omnira
