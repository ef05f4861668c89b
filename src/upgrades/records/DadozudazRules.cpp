/*
 * Works out what each rank gives and costs, and carries out purchases. Prices grow geometrically
 * with the rank, while a ceiling that rises with the best island level decides which of them are
 * open. Buy first looks for a rank to recover and otherwise charges tickets; both ways end in the
 * same refresh and event.
 */
#include "upgrades/records/DadozudazRules.h"

#include <algorithm>
#include <cmath>

#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira::DadozudazRules {
namespace {

// Level 0 gives 10^4.4 / 800, about 31.4, so a price of 31 passes and 32 does not.
double MaxCostAt(int islandLevel) {
  return std::pow(islandLevel + 10, 4.4) / 800;
}

}  // namespace

// Rank 0 is the neutral factor 1. Rank 2 adds 0.01 to the start value whatever the exponent, since
// 1 to any power is 1; the exponent shapes the growth from rank 3 on.
double GetDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank) {
  if (rank == 0) return 1;
  if (rank == 1) return dadozudaz.DadozudazEffectStart;
  return dadozudaz.DadozudazEffectStart + std::pow(rank - 1, dadozudaz.DadozudazEffectFactor) * 0.01;
}

double GetSecondaryDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank) {
  return dadozudaz.DadozudazSecondaryEffectStart +
         dadozudaz.DadozudazSecondaryFlatEffectMod * std::max(rank - 1, 0);
}

// The rank is the one already owned: with a start cost of 10 and a rate of 2, rank 0 asks 10 and
// rank 3 asks 80.
int GetPriceAtRank(const UpgradeTemplate& dadozudaz, int rank) {
  return RoundToInt(dadozudaz.StartCost * std::pow(dadozudaz.RankCostAscentRate, rank));
}

double GetMaxCostAllowedToPurchase() {
  return MaxCostAt(ThePlayer::Get()->GetBestIslandLevelReached());
}

bool IsMaxed(const UpgradeTemplate& dadozudaz) {
  const int rank = ThePlayer::Get()->GetDadozudazRankFor(dadozudaz.UpgradeID);
  return rank >= dadozudaz.TechnologyRankCount ||
         GetPriceAtRank(dadozudaz, rank) > MaxCostAt(int(Database::Get()->AdvancementLevels.Size()));
}

bool AreAllMaxed() {
  return std::ranges::all_of(Database::Get()->DadozudazTemplates,
                             [](const auto& entry) { return IsMaxed(*entry.second); });
}

std::vector<const UpgradeTemplate*> Known() {
  std::vector<const UpgradeTemplate*> known;
  for (const auto& [id, dadozudaz] : Database::Get()->DadozudazTemplates)
    if (dadozudaz->UpgradeRequirementValue < ThePlayer::Get()->GetBestIslandLevelReached())
      known.push_back(dadozudaz);
  return known;
}

Purchase Buy(const UpgradeTemplate& dadozudaz) {
  ThePlayer& player = *ThePlayer::Get();
  const int id = dadozudaz.UpgradeID;
  // A recovered rank skips both the lock and the price. It is read through the pointer before
  // Remove drops the entry.
  if (const int* lost = player.data.DadozudazRecoveryRanks.Find(id)) {
    player.SetDadozudazRank(id, *lost);
    player.data.DadozudazRecoveryRanks.Remove(id);
    player.Flush();
  } else {
    const int rank = player.GetDadozudazRankFor(id), price = GetPriceAtRank(dadozudaz, rank);
    if (price > GetMaxCostAllowedToPurchase()) return Purchase::Locked;
    if (price > player.data.BankedTickets) return Purchase::TooFewTickets;
    player.SetDadozudazRank(id, rank + 1);
    player.RemoveTickets(price);
  }
  BattlefieldFilter::Get()->RefreshDadozudazPersistents();
  EventPublisher::Get()->FireGeneratorChanged();
  return Purchase::Bought;
}

}  // namespace omnira::DadozudazRules
