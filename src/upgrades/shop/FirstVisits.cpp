/*
 * Uses the count of lifetime casts to decide how much gold a shop visit hands out and which
 * purchase it waits for.
 */
#include "upgrades/shop/FirstVisits.h"

#include <algorithm>

#include "missions/lessons/LessonGates.h"
#include "state/player/ThePlayer.h"

namespace omnira::FirstVisits {
namespace {

constexpr struct {
  int Cast;
  double Gold;
} LessonGold[] = {{4, 240}, {6, 2800}, {8, 2100}, {12, 4000}};

}  // namespace

double HandOutGold() {
  constexpr char LastHandedOut[] = "LIFETIME-LessonGoldHandedOutAt";
  if (LessonGates::KillTutorials()) return 0;
  ThePlayer& player = *ThePlayer::Get();
  PlayerData& data = player.data;
  for (const auto& [cast, gold] : LessonGold) {
    if (data.LifetimeCasts != cast || player.GetSimpleStat(LastHandedOut) >= cast) continue;
    // Noted even if nothing is added, so a player who already has enough can't spend the gold and
    // collect at the same cast.
    player.SetSimpleStat(LastHandedOut, cast);
    // Tops up to the target: at cast 6, a bank of 500 gets 2300 and a bank of 3000 gets nothing.
    const double added = std::max(0.0, gold - data.BankedGold);
    data.BankedGold += added;
    return added;
  }
  return 0;
}

ToBuy WhatIsToBuy() {
  const PlayerData& data = ThePlayer::Get()->data;
  if (data.timesAscended > 0) return ToBuy::Nothing;
  if (data.LifetimeCasts == 2 && data.LauncherQuality <= 3) return ToBuy::Ranks;
  return data.LifetimeCasts >= 6 && data.LifetimeCasts <= 25 ? ToBuy::Anything : ToBuy::Nothing;
}

}  // namespace omnira::FirstVisits
