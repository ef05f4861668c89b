#pragma once

namespace omnira {
struct UpgradeTemplate;
}

// What cards cost, and what buying one does to the player.
namespace omnira::CardRules {

// Gold for a card or a launcher rank after all reductions; never below 0.
double ReducedCost(double goldCost);
// What a merchant's card costs in the collection.
int TicketPrice(const UpgradeTemplate& card);
// The best island level ever completed, less three: what belongs to lower ones is no news any more.
int FamiliarTier();

// Whether the launcher shop can still get cards in this run.
bool HasCardsToFind();

// It is owned and at work from now on, whoever gave it.
void Grant(const UpgradeTemplate& card);
// In the launcher shop: the gold is spent, and the card is owned and at work. The launcher learns from it.
void BuyForGold(const UpgradeTemplate& card);
// In the collection, once the tickets are paid.
void GrantForTickets(const UpgradeTemplate& card);

}  // namespace omnira::CardRules
