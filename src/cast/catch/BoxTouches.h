#pragma once

#include "cast/catch/CritTier.h"

namespace omnira {
struct PullableTemplate;
}

// What the player's touches do to a box.
namespace omnira::BoxTouches {

// Between two touches of a blitz. During an absence nothing is faster.
inline constexpr double BlitzSeconds = 0.05;
double SecondsBetween();
double Power();

// How often one touch hits.
int RollHits();
struct Hit {
  CritTier Tier;
  double Damage;
};
Hit RollHit(const PullableTemplate& kind, int hitMulti);
// It counts, and where touches cost gold it is paid for.
void Register(const Hit& hit);

// What is left of a tapped box when the player has been away for so long.
double HitPointsAfter(float secondsAway, double hitPoints);

}  // namespace omnira::BoxTouches
