/*
 * Draws the launcher's rank on a track of ten pips, with two numbers beside it. SyncToRank sets
 * both numbers and the price to a fixed 1; a purchase through SyncBoost brings in the gold cost of
 * the next rank.
 */
#include "upgrades/dormant/DoubleCatapultRankPanel.h"

#include "engine/scene/Log.h"
#include "shell/bus/EventPublisher.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {

void DoubleCatapultRankPanel::TakeRanks(const CatapultRank& current, const CatapultRank& next) {
  constexpr int Pips = 10;
  CurrentRank = &current;
  NextRank = &next;
  // Level 23 gives 3 of the 10 pips, and level 20 starts again at 0.
  QualityTrack->SetAmount(Pips, current.Level % Pips);
}

void DoubleCatapultRankPanel::SyncToRank(const CatapultRank& currentRank, const CatapultRank& nextRank) {
  TakeRanks(currentRank, nextRank);
  CurrentRankValue->Show(1);
  CurrentSecondaryRankValue->Show(1);
  BuyButton->SyncToCost(1.0, CurrencyType::Gold);
}

void DoubleCatapultRankPanel::SyncBoost(const CatapultRank* purchasedRank, const CatapultRank& newNextRank) {
  if (purchasedRank) {
    if (purchasedRank->IsMajor) Log::Info("mayor");
    CelebrateRank(*purchasedRank, *GoParticles);
    TakeRanks(*purchasedRank, newNextRank);
    BuyButton->SyncToCost(newNextRank.GoldCost, CurrencyType::Gold);
    EventPublisher::Get()->FireQualityPurchase(Identity, purchasedRank->Level);
  }
  // A number at rest gets minus itself as its rate: 40 falls by 40 a second, and so is at 0 after
  // about one second.
  for (RankNumber* number : {CurrentRankValue.Get(), CurrentSecondaryRankValue.Get()})
    number->CountTo(0, number->IsBoosting() ? 0 : -float(number->DisplayedNumber()));
}

}  // namespace omnira
