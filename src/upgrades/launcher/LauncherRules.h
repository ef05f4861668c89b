#pragma once

#include <vector>

namespace omnira {
struct CatapultRank;
struct ExperienceBreakpoint;
}  // namespace omnira

// The player's launcher: what it can do without passing bonuses, and how it gets better.
namespace omnira::LauncherRules {

// Metres. The island level caps the distance.
int Distance();
int UncappedDistance();
int DistanceCap();
int BoxValuePercent();
int Speed();

// None at the end of the table.
const CatapultRank* NextRank();
const ExperienceBreakpoint* NextBreakpoint();
// The experience that ends each level.
std::vector<double> LevelThresholds();

// Its experience comes apart, since cards bring some too.
void Buy(const CatapultRank& rank);
// The level that belongs to the experience becomes the launcher's.
void TakeEarnedLevel();

}  // namespace omnira::LauncherRules
