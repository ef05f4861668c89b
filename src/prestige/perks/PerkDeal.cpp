/*
 * Deals the three cards of a round one after another, each roll depending on what already lies
 * there. A roll leaves out the kinds already dealt, and a whole group, lasting or temporary, once
 * two of it are there. The second round can also have a doorbell put in a fixed place, which
 * bypasses the roll and its limits.
 */
#include "prestige/perks/PerkDeal.h"

#include <algorithm>

#include "foundation/Collections.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

using enum PossiblePerk;
using Pool = std::vector<PossiblePerk>;

constexpr int Cards = 3, MostOfAKind = 2;

bool WouldDoorbellFillIsland() {
  const auto atHome = std::ranges::count_if(ThePlayer::Get()->data.PetStatuses, [](const auto& entry) {
    return entry.second->Discovered && entry.second->VisitTimeRemaining <= 0;
  });
  const IslandManager& island = *IslandManager::Get();
  // Needs a free place and enough pets at home for all of them: 4 free places and 3 pets give
  // false.
  return !island.IsIslandAtCapacity() && atHome >= island.GetUnoccupiedCapacity();
}

Pool Permanents(PerkRound round) {
  if (round == PerkRound::First) return {AttackPower, CastDistance, Gold};
  Pool pool{AttackPower, CastDistance, Gold, Tickets};
  if (WouldDoorbellFillIsland()) pool.push_back(Doorbell);
  return pool;
}

Pool Ephemerals(PerkRound round) {
  if (round == PerkRound::First) return {BuffCleave, BuffMultihit, BuffRarityBoost, BuffDiscount};
  if (ThePlayer::Get()->GetOmniras() == 0) return {BuffValue, BuffRarityBoost};
  return {BuffValue, BuffRarityBoost, BuffIncome, BuffTrailCollector};
}

PossiblePerk StatefulRollOption(const std::vector<Perk>& dealt, PerkRound round) {
  const auto permanents = std::ranges::count_if(dealt, &Perk::IsPermanent);
  Pool candidates = permanents < MostOfAKind ? Permanents(round) : Pool();
  if (std::ssize(dealt) - permanents < MostOfAKind)
    for (const PossiblePerk kind : Ephemerals(round)) candidates.push_back(kind);
  for (const Perk& perk : dealt) std::erase(candidates, perk.Kind);
  // Never empty: the two cards dealt at most can close only one group, and the other is then still
  // untouched.
  return GetRandom(candidates);
}

}  // namespace

std::vector<Perk> DealPerks(PerkRound round) {
  const bool ringsForSure =
      round == PerkRound::Second && ThePlayer::Get()->GetSimpleStat(Counters::CastsThisOmnira) == 1;
  // With -1 no place matches, and all cards are rolled.
  const int doorbellPlace = ringsForSure ? Random::Rules().Range(0, Cards) : -1;
  std::vector<Perk> dealt;
  for (int place = 0; place < Cards; ++place)
    dealt.push_back(Perk::Of(place == doorbellPlace ? Doorbell : StatefulRollOption(dealt, round), round));
  return dealt;
}

}  // namespace omnira
