#pragma once

#include <span>
#include <string>
#include <string_view>

#include "foundation/Prelude.h"

namespace omnira {

struct PlayerData;
struct UpgradeTemplate;

// What an ascension gives and keeps. Levels are the best island level ever reached.
namespace NewLifetime {

double GetIncomeMultiplierForLevel(int currentLevel);
// How many times the income is what it was; 1 where it wouldn't grow.
double GetIncomeMultiplierDiff(const PlayerData& old);
// "None" where there is none.
std::string GetTributeTierFor(std::string_view pdLeague, int currentLevel);
int CarryOversAllowed(const PlayerData& old);

// A line for each thing.
std::string DescribeGains(const PlayerData& old);
std::string DescribeKept(const PlayerData& old);

// The record that it begins with.
PlayerData From(const PlayerData& old, std::span<const UpgradeTemplate* const> heirlooms);
// A copy of the ended one, which no start will ever load. A failure is only logged.
void Archive(const PlayerData& old);

}  // namespace NewLifetime
}  // namespace omnira
