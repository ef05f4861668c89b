/*
 * Keeps a price with its currency and, for gold, checks in every step whether the player can pay,
 * so that price and button follow the balance. Other currencies are drawn once, when the cost is
 * set. A held button also runs a repeat timer in the step, and letting go ends it.
 */
#include "upgrades/CurrencyButton.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "foundation/NotBuilt.h"
#include "state/BattlefieldFilter.h"
#include "state/ThePlayer.h"

namespace omnira {

void CurrencyButton::OnCreated() {
  PurchaseButton->Pressed.Add({this, &CurrencyButton::Hold});
  PurchaseButton->Released.Add({this, &CurrencyButton::LetGo});
}

void CurrencyButton::SyncToCost(double cost, CurrencyType currencyType) {
  goldCost_ = cost;
  currencyType_ = currencyType;
  CostDisplay->ForceNoIcon = false;
  SyncAffordability();
}

void CurrencyButton::SyncToCost(int cost, CurrencyType currencyType) {
  constexpr Color Green = Color::Hex(0x39B54A);
  // The cast picks the double overload; without it this would call itself without end. Gold is
  // finished after it, hence the plain return below.
  SyncToCost(double(cost), currencyType);
  if (currencyType == CurrencyType::Ticket)
    CostDisplay->SetGoldCost(cost, true, UCDDisplayOptions::Standard, currencyType);
  else if (currencyType == CurrencyType::Special_Free)
    CostDisplay->ShowWord("Free", Green);
  else if (currencyType == CurrencyType::Special_More)
    CostDisplay->ShowWord("Get", Green);
  else
    return;
  PurchaseButton->SetInteractable(true);
}

void CurrencyButton::OnStep() {
  SyncAffordability();
  if (isHeld_) RepeatPurchase();
}

void CurrencyButton::SyncAffordability() {
  if (currencyType_ != CurrencyType::Gold) return;
  const bool canAfford = ThePlayer::Get()->CanAfford(goldCost_, CurrencyType::Gold);
  CostDisplay->SetGoldCost(goldCost_, canAfford, UCDDisplayOptions::Standard, CurrencyType::Gold);
  if (PurchaseButton->Interactable() != canAfford) PurchaseButton->SetInteractable(canAfford);
}

// Faster and faster.
void CurrencyButton::RepeatPurchase() {
  // The input is 0, so a result above 0 takes a bonus that allows repeating.
  if (BattlefieldFilter::Get()->SimpleFilter(FilterRequest::CanHoldToPurchaseLauncher, 0) <= 0) {
    isHeld_ = false;
    return;
  }
  untilRepeat_ -= Time::Delta();
  if (untilRepeat_ >= 0) return;
  if (PurchaseButton->Interactable()) {
    NotBuilt("SimpleShop::UpgradeLauncherRank");
    hasRepeated_ = true;
  } else {
    isHeld_ = false;
  }
  // The wait is set before the interval shrinks: from 0.2 the next ones are 0.18 and 0.162, and
  // none falls below 0.1.
  untilRepeat_ = interval_;
  interval_ = std::clamp(interval_ * 0.9f, 0.1f, 0.2f);
}

// The click that ends a long hold buys nothing more.
void CurrencyButton::LetGo() {
  isHeld_ = false;
  // Only after a repeat, so that a short press still counts as a click.
  if (hasRepeated_) PurchaseButton->SwallowNextClick(0.1f);
  hasRepeated_ = false;
}

}  // namespace omnira
