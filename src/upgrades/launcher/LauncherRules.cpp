/*
 * Works out what the launcher can do now and carries out its upgrades. Stats come from
 * BattlefieldFilter and become whole numbers, the cap comes from the player's advancement level,
 * and ranks and breakpoints come from the database. Buy takes the gold, sets the rank and hands
 * the rank's experience to GainExperience, which derives the level from the new total.
 */
#include "upgrades/launcher/LauncherRules.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/Stat.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/ExperienceLevel.h"
#include "upgrades/shop/ShopController.h"

namespace omnira::LauncherRules {

int Distance() {
  // The fraction is cut off before the conversion, so 41.9 metres count as 41 and the launcher
  // never claims a metre that it doesn't reach.
  return RoundToInt(std::trunc(LastingLauncherDistance()));
}

int UncappedDistance() {
  return RoundToInt(std::trunc(BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(true, 0, true)));
}

int DistanceCap() {
  return RoundToInt(ThePlayer::Get()->GetAdvancementLevel().MaxLaunch);
}

bool CanCapRise() {
  return Database::Get()->AdvancementLevels.Has(ThePlayer::Get()->data.CurrentAdvancementLevel + 1);
}

int BoxValuePercent() {
  return RoundToInt(BattlefieldFilter::Get()->GetBoxValuePercentBoost(false));
}

int Speed() {
  return RoundToInt(std::trunc(BattlefieldFilter::Get()->AdvancedFilterFlightSpeed()));
}

const CatapultRank* NextRank() {
  return Database::Get()->LauncherRanks.Get(ThePlayer::Get()->data.LauncherQuality + 1);
}

const ExperienceBreakpoint& NextBreakpoint() {
  // Holding the experience one below the largest int leaves a higher value that a last breakpoint
  // can have.
  constexpr int Most = std::numeric_limits<int>::max() - 1;
  return Database::Get()->GetNextBreakpointForExperienceOf(
      std::min(ThePlayer::Get()->data.CurrentLauncherExperience, Most));
}

bool IsNews(const ExperienceBreakpoint& breakpoint) {
  return breakpoint.BreakpointID != 1 || ThePlayer::Get()->GetOmniras() == 0;
}

std::vector<double> LevelThresholds() {
  std::vector<double> thresholds;
  for (const auto& [number, level] : Database::Get()->ExperienceLevelLookup)
    thresholds.push_back(level->RequiredExperience);
  return thresholds;
}

void Buy(const CatapultRank& rank) {
  // LauncherPanel puts the same ReducedCost on the button; the two must stay alike, or the player
  // pays another price than the one shown.
  ShopController::Get()->WithdrawFromBank(CardRules::ReducedCost(rank.GoldCost));
  ThePlayer::Get()->SetLauncherRank(rank.Level);
  GainExperience(rank.ExperienceGain);
}

void GainExperience(int amount) {
  ThePlayer& player = *ThePlayer::Get();
  player.data.CurrentLauncherExperience += amount;
  // Needs the sum from the line above, and Flush follows once experience and level agree.
  player.data.CurrentLauncherExperienceLevel =
      Database::Get()->GetLevelForExperienceValue(player.data.CurrentLauncherExperience);
  player.Flush();
}

}  // namespace omnira::LauncherRules
