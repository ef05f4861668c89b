#pragma once

#include <vector>

#include "prestige/perks/Perk.h"

namespace omnira {

// The three cards of one round: none twice, at least one that lasts and one that doesn't. On the first cast
// of a run the second round always holds the doorbell.
std::vector<Perk> DealPerks(PerkRound round);

}  // namespace omnira
