#include "upgrades/shop/FirstVisits.h"

#include <algorithm>

#include "missions/lessons/LessonGates.h"
#include "state/player/ThePlayer.h"

namespace omnira::FirstVisits {
namespace {

// The last one takes nothing away.
constexpr struct {
  int Cast;
  double Gold;
  bool KeepsMore = false;
} LessonGold[] = {{4, 240}, {6, 2800}, {8, 2100}, {12, 4000, true}};

}  // namespace

void HandOutGold() {
  constexpr char LastHandedOut[] = "LIFETIME-LessonGoldHandedOutAt";
  if (LessonGates::KillTutorials()) return;
  ThePlayer& player = *ThePlayer::Get();
  PlayerData& data = player.data;
  for (const auto& [cast, gold, keepsMore] : LessonGold) {
    if (data.LifetimeCasts != cast || player.GetSimpleStat(LastHandedOut) >= cast) continue;
    data.BankedGold = keepsMore ? std::max(data.BankedGold, gold) : gold;
    player.SetSimpleStat(LastHandedOut, cast);
  }
}

ToBuy WhatIsToBuy() {
  const PlayerData& data = ThePlayer::Get()->data;
  if (data.timesAscended > 0) return ToBuy::Nothing;
  if (data.LifetimeCasts == 2 && data.LauncherQuality <= 3) return ToBuy::Ranks;
  return data.LifetimeCasts >= 6 && data.LifetimeCasts <= 25 ? ToBuy::Anything : ToBuy::Nothing;
}

}  // namespace omnira::FirstVisits
