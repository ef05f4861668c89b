#pragma once

#include <string>

#include "events/season/GenericReward.h"

// What the season's eXP are worth. They go round the pass in laps, and each lap pays its tiers anew.
namespace omnira::SeasonPass {

inline constexpr int TIERS = 24;  // the last one is the end of the lap
inline constexpr int XP_PER_TIER = 300;
inline constexpr int XpPerLap = TIERS * XP_PER_TIER, XpPerLine = 8 * XP_PER_TIER;

int LapXp();

// What a few more eXP pass on their way.
enum class Mark { None, JingleDoubled, EndOfLap };
Mark AddXp(int xp);

void InstantClaimReward(const GenericReward& reward);
// Grants both rewards of all tiers that are reached and not claimed yet.
struct Claimed {
  int First, End;  // among the season's tiers
};
Claimed ClaimReachedTiers();

// All laps count for this.
void UpdateJingleBuff();

std::string GetClaimText(const GenericReward& reward);

}  // namespace omnira::SeasonPass
