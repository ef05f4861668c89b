#pragma once

#include <string>

namespace omnira {
struct StattacoDefinition;
}

// The bonuses that wait at fixed depths: what they give to whose hook is the first to pass them.
namespace omnira::DepthBonuses {

// It is the player's from now on, and waits no more.
void Claim(const StattacoDefinition& bonus);
// To the player's totals, which each start sums up anew.
void AddWhatLasts(const StattacoDefinition& bonus);
std::string TextOf(const StattacoDefinition& bonus);

}  // namespace omnira::DepthBonuses
