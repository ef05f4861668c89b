/*
 * Prices cards and puts them to work for the player. Each way of getting a card marks it as
 * purchased and registers the token of its first rank as a persistent effect; the ticket path does
 * so through the plain grant, the gold path by itself. Around that come the counters and whatever
 * has to react at once, such as running visits or hardpoints.
 */
#include "upgrades/cards/CardRules.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "pets/treehouse/Construction.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/launcher/LauncherRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/ShopController.h"

namespace omnira::CardRules {
namespace {

// The time left of a visit is stored with each pet, so pets already here get the extra seconds
// added there.
void LengthenVisits(float seconds) {
  for (const auto& [name, actor] : IslandManager::Get()->LiveActors) {
    PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(name);
    status.VisitTimeRemaining += seconds;
    status.RegisterBuffs(Database::Get()->GetPetByName(name));  // they end with the visit
  }
}

}  // namespace

double ReducedCost(double goldCost) {
  return std::max(0.0,
                  BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::GenericUpgradeCost, goldCost));
}

// One and a half times the cost of the first rank, as a whole number: 10 becomes 15. The card must
// have a rank, whereas Grant accepts one without.
int TicketPrice(const UpgradeTemplate& card) {
  return std::max(0, RoundToInt(float(card.Ranks.at(0).RankCost) * 1.5f));
}

// A best level of 10 gives 7; below 3 the result is negative.
int FamiliarTier() {
  return ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBestIslandLevelCompleted) - 3;
}

bool HasCardsToFind() {
  return std::ranges::any_of(Database::Get()->UpgradeTemplates, [](const auto& entry) {
    const UpgradeTemplate& card = *entry.second;
    return card.UpgradeCardType == CardType::Standard && !ThePlayer::Get()->HasDiscoveredUpgrade(card);
  });
}

void Grant(const UpgradeTemplate& card) {
  ThePlayer::Get()->UpdateUpgradeStatus(card, UpgradeStatus::Purchased);
  if (card.Ranks.empty()) return;
  const UpgradeRank& rank = card.Ranks.front();
  // Read before the effect is registered, as Hasten gets the new factor divided by the old one:
  // from 1 to 0.8 that is 0.8. Read afterwards, the ratio would be 1.
  const double buildTime = Construction::TimeFactor();
  BattlefieldFilter::Get()->RegisterPersistentEffect(card.UpgradeName, rank.RankToken, rank.RankTokenValue);
  Construction::Hasten(Construction::TimeFactor() / buildTime);
}

void BuyForGold(const UpgradeTemplate& card) {
  ThePlayer& player = *ThePlayer::Get();
  const UpgradeRank& rank = card.Ranks.at(0);
  ShopController::Get()->WithdrawFromBank(ReducedCost(rank.RankCost));
  player.UpdateUpgradeStatus(card, UpgradeStatus::Purchased);
  player.IncrementSimpleMaximumStat(Counters::UpgradesPurchased);
  // The full price counts here, not the reduced one that was withdrawn.
  player.RegisterMaximumDoubleStat(Counters::LifetimeMostExpensiveUpgradePurchased, rank.RankCost);
  BattlefieldFilter::Get()->RegisterPersistentEffect(card.UpgradeName + "/" + PlainText(rank.RankIndex),
                                                     rank.RankToken, rank.RankTokenValue);
  LauncherRules::GainExperience(card.ExperienceGain);
  if (rank.RankToken == "PetVisitTimeFlat") LengthenVisits(float(rank.RankTokenValue));
}

void GrantForTickets(const UpgradeTemplate& card) {
  Grant(card);
  ThePlayer::Get()->IncrementSimpleMaximumStat(Counters::UpgradesPurchased);
  if (card.Rank1Token != "HardpointAdd") return;
  Log::Info("Got HardpointAdd Upgrade from Rara");
  // Comes after Grant, so that the new effect is already registered.
  IslandManager::Get()->ReevaluateHardpoints();
}

}  // namespace omnira::CardRules
