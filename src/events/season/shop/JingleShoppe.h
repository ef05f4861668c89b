#pragma once

#include <vector>

#include "events/season/shop/GenericPurchasableOption.h"

namespace omnira {
struct PlayerData;
}

// What the season's shop sells, takes and gives away.
namespace omnira::JingleShoppe {

// Those that aren't bought, in the order in which they are offered.
std::vector<const GenericPurchasableOption*> OffersLeft();
void Buy(const GenericPurchasableOption& offer);
int Purchases();
// Those that were bought stay for good, as the shop says, and are never sold again.
void KeepCards(const PlayerData& old, PlayerData& fresh);
// Each calendar that was bought adds a percent for each purchase. Buying sees to it.
void UpdateIncomeMultiplier();

// What the present of a visit held.
struct Gift {
  CurrencyType Currency;
  int Amount;
  bool IsLarge = false;
};
// By a roll from 1 to 100.
Gift ClaimGift(int roll);

}  // namespace omnira::JingleShoppe
