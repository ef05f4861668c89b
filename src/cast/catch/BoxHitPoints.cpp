/*
 * Decides how many hit points a box starts with. RollHitPoints tries its rules in order and the
 * first that fits wins: a fixed override, a size measured in the player's own touches, the early
 * gem value, and then a roll for a master chest or an ordinary kind. Only that last roll passes
 * through the BoxHP stat. Ordinary kinds get their base from the primary boxes of wrecks.
 */
#include "cast/catch/BoxHitPoints.h"

#include <cmath>

#include "cast/catch/CritTier.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/Helpers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

double BaseHPOfWreck(const AugmentedWreckTemplate& wreck) {
  const AugmentedPullableTemplate* box = wreck.RollPrimaryPullable(-1, true);
  // A wreck without a primary box adds nothing, rather than failing.
  return box ? box->BaseTemplate->BaseHP : 0;
}

double BaseHPOfWreck(int wreckID) {
  return BaseHPOfWreck(Database::Get()->GetWreckByIndex(wreckID));
}

double RollMasterChestHP() {
  constexpr double OfTheFirst = 420;
  if (ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBossChestsFound) == 1) return OfTheFirst;
  const std::string& headWreck = Database::Get()->GetLauncherBasedHeadwreck(true).WreckName;
  const double base = BaseHPOfWreck(*Database::Get()->GetWreckByName(headWreck));
  const double touch = BattlefieldFilter::Get()->AdvancedFilterTouchPower(0);
  // With a touch power of 10 the result stays between 50 and 1000, however strong or weak the head
  // wreck's box is.
  return Helpers::DoubleClamp(base * Helpers::DoubleRange(2.0, 3.0), 5 * touch, 100 * touch);
}

// As much as so many touches of the player take away.
double RollDynamicHP(int dynamicBase) {
  constexpr int Touches = 30;
  const double touch = BattlefieldFilter::Get()->AdvancedFilterTouchPower(0);
  // If each of the 30 touches does 10, the sum is 310. A base of 20 then gives between 177 and
  // 248.
  double sum = 10;
  for (int i = 0; i < Touches; ++i) sum += ModifyDamageForCritTier(RollCritTier(), touch);
  return sum / Random::Rules().Range(25, 35) * dynamicBase;
}

}  // namespace

double CalcHP(const PullableTemplate& kind) {
  const int level = BattlefieldFilter::Get()->AdvancedFilterBoxLevel(kind.PrimaryTag);
  double base = 0;
  if (level == 0) {
    base = BaseHPOfWreck(kind.HPTierCalc);
  } else {
    const int wreckID = kind.HPTierCalc + level + 1;
    // Tier 4 at level 2 looks at wrecks 7 and 8. Bases of 100 and 200 give 130, which a difficulty
    // of 150 turns into 195 before the flat part is added.
    base = std::lerp(BaseHPOfWreck(wreckID), BaseHPOfWreck(wreckID + 1), 0.3);
  }
  return std::nearbyint(base * (float(kind.HPDifficultyCalc) / 100) + kind.HPFlatProcession);
}

double RollHitPoints(const PullableTemplate& kind, const AugmentedWreckTemplate* wreck) {
  constexpr int CastOfTheFirstGems = 3;
  constexpr double FirstGemHP = 184;
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();

  const int fixed = stats.SimpleFilter(FilterRequest::BoxHPOverride, 0);
  if (fixed != 0) return fixed;
  if (kind.DynamicHPBase > 0) return RollDynamicHP(kind.DynamicHPBase);
  if (ThePlayer::Get()->data.LifetimeCasts == CastOfTheFirstGems && wreck &&
      Contains(wreck->BaseWreck->WreckName, "Gem")) {
    return FirstGemHP;
  }
  const double rolled =
      kind.IsMasterChest() ? RollMasterChestHP() : CalcHP(kind) * Helpers::DoubleRange(0.7, 1.3);
  return stats.SimpleFilter(FilterRequest::BoxHP, rolled);
}

}  // namespace omnira
