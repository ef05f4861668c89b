/*
 * Keeps a price and its button in step with what the player can pay. SyncToCost sets cost and
 * currency; from then on each step checks a gold price against the player's gold again, while
 * other currencies keep what SyncToCost showed.
 */
#include "upgrades/shop/CurrencyButton.h"

#include "state/player/ThePlayer.h"

namespace omnira {

void CurrencyButton::SyncToCost(double cost, CurrencyType currencyType) {
  goldCost_ = cost;
  currencyType_ = currencyType;
  CostDisplay->ForceNoIcon = false;
  SyncAffordability();
}

void CurrencyButton::SyncToCost(int cost, CurrencyType currencyType) {
  constexpr Color Green = Color::Hex(0x39B54A);
  // The cast picks the double overload; an int would call this one again without end.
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

void CurrencyButton::ShowMaxed() {
  // Without a cost SyncAffordability returns at once, so the next step can't enable the button
  // again.
  goldCost_.reset();
  CostDisplay->ShowWord("Maxed", {});
  PurchaseButton->SetInteractable(false);
}

void CurrencyButton::OnStep() {
  // Comes before the beat, so that a held button stops repeating once the gold has run out.
  SyncAffordability();
  if (hold_.TakeBeat(PurchaseButton->Object())) PurchaseButton->Interactable() ? BuyAgain() : hold_.Stop();
}

void CurrencyButton::SyncAffordability() {
  if (!goldCost_ || currencyType_ != CurrencyType::Gold) return;
  const bool canAfford = ThePlayer::Get()->CanAfford(*goldCost_, CurrencyType::Gold);
  CostDisplay->SetGoldCost(*goldCost_, canAfford, UCDDisplayOptions::Standard, CurrencyType::Gold);
  if (PurchaseButton->Interactable() != canAfford) PurchaseButton->SetInteractable(canAfford);
}

void CurrencyButton::Hold() {
  if (BuyAgain) hold_.Hold();
}

}  // namespace omnira
