#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "events/season/pass/EventBattlepassTier.h"
#include "foundation/Prelude.h"
#include "shell/widgets/RewardTile.h"

namespace omnira {

// One tier on the season's pass: its number, and its two rewards with their amounts or ticks.
class BattlepassTierDisplay final : public Component {
 public:
  Widget<Label> IndexHeader{this, "IndexHeader"};
  Widget<RewardTile> TopSide{this, "TopSide"}, BottomSide{this, "BottomSide"};
  EventBattlepassTier SyncedTier;

  void SyncToBattlepassTier(const EventBattlepassTier& tier, bool claimedTop, bool claimedBottom);
  void Resync(bool claimedTop, bool claimedBottom);
  static void SyncSide(RewardTile& side, const GenericReward& reward, bool showClaimed);
  // It is claimed before the player's eyes.
  static void Tick(RewardTile& side);
};

}  // namespace omnira
