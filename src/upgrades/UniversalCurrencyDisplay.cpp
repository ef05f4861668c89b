/*
 * Each setter passes its name to NotBuilt and ignores its arguments, so no call here changes the
 * label or the fade group. The int and double overloads of a setter report the same name.
 */
#include "upgrades/UniversalCurrencyDisplay.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void UniversalCurrencyDisplay::SetGoldValue(int, UCDDisplayOptions, CurrencyType) {
  NotBuilt("UniversalCurrencyDisplay::SetGoldValue");
}

void UniversalCurrencyDisplay::SetGoldValue(double, CurrencyType, UCDDisplayOptions) {
  NotBuilt("UniversalCurrencyDisplay::SetGoldValue");
}

void UniversalCurrencyDisplay::SetGoldCost(int, bool, UCDDisplayOptions, CurrencyType) {
  NotBuilt("UniversalCurrencyDisplay::SetGoldCost");
}

void UniversalCurrencyDisplay::SetGoldCost(double, bool, UCDDisplayOptions, CurrencyType) {
  NotBuilt("UniversalCurrencyDisplay::SetGoldCost");
}

}  // namespace omnira
