/*
 * Shows one kind of launcher rank with its value and price, and plays out a purchase. The Kinds
 * table ties a category to its header and to the stats for its price and value. SyncToRank shows
 * the value at once, while SyncBoost celebrates a bought rank, announces it and lets the number
 * count.
 */
#include "upgrades/dormant/CatapultRankPanel.h"

#include <algorithm>
#include <iterator>

#include "shell/bus/EventPublisher.h"
#include "state/stats/Stat.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {
namespace {

using enum FilterRequest;

struct Kind {
  UpgradeCategory Identity;
  const char* Header;
  FilterRequest Price, Value;
};
constexpr Kind Kinds[] = {
    {UpgradeCategory::Mystery, "Mystery", LauncherPowerUpgradeCost,
     LauncherDistanceWithOnlyPersistentBonuses},
    {UpgradeCategory::Flight, "Flight", LauncherFlightUpgradeCost, LauncherFlightWithOnlyPersistentBonuses},
    {UpgradeCategory::Pull, "Reel", LauncherPullUpgradeCost, LauncherPullWithOnlyPersistentBonuses},
};

// Null for a category outside the table, such as the default Quality. The panel then leaves its
// header alone, shows 0 and asks the unfiltered gold cost.
const Kind* KindOf(UpgradeCategory identity) {
  const Kind* kind = std::ranges::find(Kinds, identity, &Kind::Identity);
  return kind == std::end(Kinds) ? nullptr : kind;
}

}  // namespace

void CatapultRankPanel::OnFirstRun() {
  if (const Kind* kind = KindOf(Identity)) Header->SetText(kind->Header);
}

int CatapultRankPanel::Value() const {
  const Kind* kind = KindOf(Identity);
  return kind ? Stat(kind->Value, 1) : 0;
}

void CatapultRankPanel::SyncToRank(const CatapultRank& currentRank, const CatapultRank& nextRank) {
  // The panel keeps pointers to both ranks, so they have to stay alive until others replace them.
  CurrentRank = &currentRank;
  NextRank = &nextRank;
  CurrentRankValue->Show(Value());
  const Kind* kind = KindOf(Identity);
  const double price =
      kind ? BattlefieldFilter::Get()->SimpleFilter(kind->Price, nextRank.GoldCost) : nextRank.GoldCost;
  BuyButton->SyncToCost(price, CurrencyType::Gold);
}

void CatapultRankPanel::SyncBoost(const CatapultRank* purchasedRank, const CatapultRank& newNextRank) {
  if (purchasedRank) {
    CelebrateRank(*purchasedRank, *GoParticles);
    CurrentRank = purchasedRank;
    NextRank = &newNextRank;
    BuyButton->SyncToCost(newNextRank.GoldCost, CurrencyType::Gold);
    EventPublisher::Get()->FireQualityPurchase(Identity, purchasedRank->Level);
  }
  // A fifth of the value is counted each second, times the multiplier: a value of 50 runs at 10 a
  // second.
  CurrentRankValue->CountTo(Value(), float(Value()) / 5 * BoostRateMultiplier);
}

}  // namespace omnira
