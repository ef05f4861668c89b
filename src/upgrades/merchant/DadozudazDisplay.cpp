#include "upgrades/merchant/DadozudazDisplay.h"

#include <algorithm>
#include <cmath>

#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

double DadozudazDisplay::GetDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank) {
  if (rank == 0) return 1;
  if (rank == 1) return dadozudaz.DadozudazEffectStart;
  return dadozudaz.DadozudazEffectStart + std::pow(rank - 1, dadozudaz.DadozudazEffectFactor) * 0.01;
}

double DadozudazDisplay::GetSecondaryDadozudazFilterValueForRank(const UpgradeTemplate& dadozudaz, int rank) {
  return dadozudaz.DadozudazSecondaryEffectStart +
         dadozudaz.DadozudazSecondaryFlatEffectMod * std::max(rank - 1, 0);
}

}  // namespace omnira
