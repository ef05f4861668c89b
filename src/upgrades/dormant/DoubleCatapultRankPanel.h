#pragma once

#include "foundation/Prelude.h"
#include "shell/widgets/RankTrack.h"
#include "upgrades/dormant/RankNumber.h"
#include "upgrades/records/UpgradeCategory.h"
#include "upgrades/shop/CurrencyButton.h"

namespace omnira {

// An earlier panel for the launcher's ranks, with two numbers and a pip for each rank of ten. No stat stands
// behind the numbers any more.
class DoubleCatapultRankPanel final : public Component {
 public:
  UpgradeCategory Identity = UpgradeCategory::Quality;
  const CatapultRank *CurrentRank = nullptr, *NextRank = nullptr;

  Widget<RankTrack> QualityTrack{this, "QualityTrack"};
  Widget<CurrencyButton> BuyButton{this, "BuyButton"};
  Widget<RankNumber> CurrentRankValue{this, "CurrentRankValue"};
  Widget<RankNumber> CurrentSecondaryRankValue{this, "CurrentSecondaryRankValue"};

  void SyncToRank(const CatapultRank& currentRank, const CatapultRank& nextRank);
  void SyncBoost(const CatapultRank* purchasedRank, const CatapultRank& newNextRank);

 private:
  void TakeRanks(const CatapultRank& current, const CatapultRank& next);

  Widget<Particles> GoParticles{this, "GoParticles"};
};

}  // namespace omnira
