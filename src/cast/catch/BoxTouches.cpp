/*
 * Rolls what touches do to a box and books it for the player. RollHits says how often a touch
 * lands, RollHit gives each one its tier and damage, and Register counts it and takes its cost.
 * None of these changes the box itself: the caller subtracts the damage. HitPointsAfter replays an
 * absence without booking anything.
 */
#include "cast/catch/BoxTouches.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "cast/records/PullableTemplate.h"
#include "foundation/Rolls.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {

double BoxTouches::SecondsBetween() {
  return BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::EchoingTouchInterval, 1);
}

double BoxTouches::Power() {
  return BattlefieldFilter::Get()->AdvancedFilterTouchPower(0);
}

// Tried from the largest down, and the first success wins, so the chances don't add up. If twelve
// fails, five succeeds and the multihit roll gives 2, the touch hits 7 times.
int BoxTouches::RollHits() {
  constexpr std::pair<FilterRequest, int> Multiples[] = {{FilterRequest::TwelveTouchChance, 12},
                                                         {FilterRequest::FiveTouchChance, 5},
                                                         {FilterRequest::TripleTouchChance, 3},
                                                         {FilterRequest::DoubleTouchChance, 2}};
  const auto rolled = std::ranges::find_if(
      Multiples, [](const auto& multiple) { return Helpers::Happens(Stat(multiple.first)); });
  const int hits = rolled == std::end(Multiples) ? 1 : rolled->second;
  return hits + Helpers::RollTimes(Stat(FilterRequest::MultihitChance));
}

auto BoxTouches::RollHit(const PullableTemplate& kind, int hitMulti) -> Hit {
  const CritTier tier = RollCritTier();
  // The spread of 0.7 to 1.3 is applied before the tier, so a critical hit varies too.
  const double damage = ModifyDamageForCritTier(tier, Power() * Random::Rules().Range(0.7f, 1.3f)) * hitMulti;
  const bool isMasterChest = kind.IsMasterChest();
  return {tier, isMasterChest ? damage * Stat(FilterRequest::MasterChestPower, 1) : damage};
}

// The whole damage is booked, even what exceeds the box's remaining hit points. With a cost factor
// of 2, a hit of 50 takes 100 gold.
void BoxTouches::Register(const Hit& hit) {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::LifetimeBoxTouches);
  for (const char* counter : {Counters::TouchPowerUsed, "LIFETIME-TouchPowerUsed"})
    player.IncrementSimpleDoubleStat(counter, hit.Damage);
  for (const char* counter : {"BestTouchPower", "LIFETIME-BestTouchPower"})
    player.RegisterMaximumDoubleStat(counter, hit.Damage);
  if (const int goldCost = Stat(FilterRequest::TouchGoldCostFactor))
    player.RemoveBankedGold(hit.Damage * goldCost, false);
}

double BoxTouches::HitPointsAfter(float secondsAway, double hitPoints) {
  const double interval = std::max(SecondsBetween(), BlitzSeconds);
  const double power = Power();
  // So many are rolled; any more bring what these did on average.
  constexpr int MostRolled = 1000;
  // A part of an interval counts as a whole hit: 2.5 seconds at an interval of 1 make 3.
  const int hits = int(std::ceil(secondsAway / interval));
  double left = hitPoints;
  for (int hit = 0; hit < std::min(hits, MostRolled) && left >= 0; ++hit)
    left -= ModifyDamageForCritTier(RollCritTier(), power);
  // A negative result is returned as it is; the caller takes anything below 1 as broken.
  if (hits <= MostRolled || left < 0) return left;
  // If 1000 rolled hits bring 10000 down to 7000, each took 3 on average, so 2000 hits leave 4000.
  return hitPoints - (hitPoints - left) / MostRolled * hits;
}

}  // namespace omnira
