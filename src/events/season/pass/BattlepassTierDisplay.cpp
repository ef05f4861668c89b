/*
 * Draws the two sides of one tier, with amounts or with ticks. The tier is kept as a copy, so that
 * Resync can redraw it from nothing but the two claimed flags.
 */
#include "events/season/pass/BattlepassTierDisplay.h"

#include "engine/tween/Tween.h"
#include "foundation/Texts.h"

namespace omnira {
namespace {

// The tick uses the label of the amount and enlarges it, so SyncSide has to set the scale back to
// 1.
void ShowTick(Label& amount) {
  amount.SetText("<style=Tick></style>");
  amount.Object().SetActive(true);
  amount.Object().SetLocalScale(1.8f);
}

}  // namespace

void BattlepassTierDisplay::SyncToBattlepassTier(const EventBattlepassTier& tier, bool claimedTop,
                                                 bool claimedBottom) {
  SyncedTier = tier;
  Resync(claimedTop, claimedBottom);
}

void BattlepassTierDisplay::Resync(bool claimedTop, bool claimedBottom) {
  SyncSide(*TopSide, SyncedTier.Top, claimedTop);
  SyncSide(*BottomSide, SyncedTier.Bottom, claimedBottom);
}

void BattlepassTierDisplay::SyncSide(RewardTile& side, const GenericReward& reward, bool showClaimed) {
  const bool hasReward = reward.RewardType != GenericRewardType::None, hasAmount = reward.RewardQty >= 1;
  side.Icon->Object().SetActive(hasReward);
  side.Glow->Object().SetActive(hasReward && !showClaimed);
  if (hasReward) side.Show(reward.GetSpriteName(), "x" + PlainText(reward.RewardQty));
  side.Amount->Object().SetActive(hasAmount);
  side.Amount->Object().SetLocalScale(1);
  // Comes last, since it may switch the label on again: an outfit with quantity -1 shows no
  // amount, yet gets its tick once it is claimed.
  if (showClaimed && (hasAmount || !reward.RewardString.empty())) ShowTick(*side.Amount);
}

void BattlepassTierDisplay::Tick(RewardTile& side) {
  ShowTick(*side.Amount);
  side.Glow->Object().SetActive(false);
  tween::PunchScale(&side.Icon->Object(), {1.5f, 1.5f, 1.5f}, 0.2f);
}

}  // namespace omnira
