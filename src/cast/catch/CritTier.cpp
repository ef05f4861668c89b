/*
 * Rolls how hard a touch hits and scales its damage to match. RollCritTier tries the strongest
 * tier first, and a touch that wins none of the crit rolls comes out White.
 */
#include "cast/catch/CritTier.h"

#include "foundation/Rolls.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

bool Succeeds(FilterRequest chance, int input = 0) {
  return Helpers::Happens(Stat(chance, input));
}

int GetDamageBonusForCritTier(CritTier tier) {
  switch (tier) {
    case CritTier::Red:
      return Stat(FilterRequest::RedTouchModifier, 2);
    case CritTier::Purple:
      return Stat(FilterRequest::PurpleTouchModifier, 9);
    default:
      return 1;
  }
}

}  // namespace

CritTier RollCritTier() {
  if (Succeeds(FilterRequest::PurpleCritChance)) return CritTier::Purple;
  if (!Succeeds(FilterRequest::RedCritChance)) {
    if (!Succeeds(FilterRequest::YellowCritChance, 6)) return CritTier::White;
    if (!Succeeds(FilterRequest::YellowCritUpgradeChance)) return CritTier::Yellow;
  }
  // A yellow crit that won its upgrade goes on from here as a red one, so a single touch can climb
  // from Yellow to Purple.
  return Succeeds(FilterRequest::RedCritUpgradeChance) ? CritTier::Purple : CritTier::Red;
}

double ModifyDamageForCritTier(CritTier tier, double damage) {
  if (tier == CritTier::White) {
    return BattlefieldFilter::Get()->SimpleFilter(FilterRequest::WhiteTouchModifier, damage);
  }
  // If the stats handed back their inputs unchanged, Yellow would deal 2 times the damage, Red 4
  // times and Purple 18 times.
  return damage * (Stat(FilterRequest::CritMulti, 1) + 1) * GetDamageBonusForCritTier(tier);
}

}  // namespace omnira
