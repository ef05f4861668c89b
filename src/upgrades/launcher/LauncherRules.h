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
bool CanCapRise();  // until the last island level
int BoxValuePercent();
int Speed();

// None at the end of the table.
const CatapultRank* NextRank();
// There always is one: nobody gets to the last.
const ExperienceBreakpoint& NextBreakpoint();
// Who has done an Omnira reset knows the first one.
bool IsNews(const ExperienceBreakpoint& breakpoint);
// The experience that ends each level.
std::vector<double> LevelThresholds();

// With its experience.
void Buy(const CatapultRank& rank);
// With the level that belongs to it.
void GainExperience(int amount);

}  // namespace omnira::LauncherRules
