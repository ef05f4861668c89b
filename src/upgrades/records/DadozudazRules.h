#pragma once

#include <vector>

namespace omnira {
struct UpgradeTemplate;
}

// What the ranks of a dadozudaz give and cost: a bonus for good, paid in tickets.
namespace omnira::DadozudazRules {

// A factor, and the second bonus that some have.
double GetDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank);
double GetSecondaryDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank);
// Tickets for the rank after that one.
int GetPriceAtRank(const UpgradeTemplate& dadozudaz, int rank);
// Dearer ranks are locked until the island has been higher.
double GetMaxCostAllowedToPurchase();
// There is no next rank, or not even the highest island level would unlock it.
bool IsMaxed(const UpgradeTemplate& dadozudaz);
bool AreAllMaxed();

// Those that the merchant speaks of: the island has been higher than what they ask for.
std::vector<const UpgradeTemplate*> Known();

// The next rank, or for nothing all those that an ascension took.
enum class Purchase { Bought, Locked, TooFewTickets };
Purchase Buy(const UpgradeTemplate& dadozudaz);

}  // namespace omnira::DadozudazRules
