#include "upgrades/CurrencyButton.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void CurrencyButton::SyncToCost(double, bool, CurrencyType) {
  NotBuilt("CurrencyButton::SyncToCost");
}

void CurrencyButton::SyncToCost(int, bool, CurrencyType) {
  NotBuilt("CurrencyButton::SyncToCost");
}

void CurrencyButton::SyncAffordability(bool) {
  NotBuilt("CurrencyButton::SyncAffordability");
}

}  // namespace omnira
