#pragma once

namespace omnira {

struct AugmentedWreckTemplate;
struct PullableTemplate;

// How hard a kind of box is to open at the player's box level.
double CalcHP(const PullableTemplate& kind);
// For one that has just surfaced. The wreck is where it comes from, if it comes from one.
double RollHitPoints(const PullableTemplate& kind, const AugmentedWreckTemplate* wreck);

}  // namespace omnira
