#pragma once

#include "foundation/Prelude.h"
#include "upgrades/dormant/RankNumber.h"
#include "upgrades/records/UpgradeCategory.h"
#include "upgrades/shop/CurrencyButton.h"

namespace omnira {

// From the time when distance, flight and reel had ranks of their own: one of them, with its button.
class CatapultRankPanel final : public Component {
 public:
  UpgradeCategory Identity = UpgradeCategory::Quality;
  float BoostRateMultiplier = 1;
  const CatapultRank *CurrentRank = nullptr, *NextRank = nullptr;

  Widget<CurrencyButton> BuyButton{this, "BuyButton"};
  Widget<RankNumber> CurrentRankValue{this, "CurrentRankValue"};
  Widget<Label> Header{this, "Title"};

  void SyncToRank(const CatapultRank& currentRank, const CatapultRank& nextRank);
  // Without a purchase it only counts to what the value is now.
  void SyncBoost(const CatapultRank* purchasedRank, const CatapultRank& newNextRank);

  void OnFirstRun() override;

 private:
  int Value() const;

  Widget<Particles> GoParticles{this, "GoParticles"};
};

}  // namespace omnira
