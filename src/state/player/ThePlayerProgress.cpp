/*
 * Records what the player owns, has seen or has done, and answers questions about it from maps in
 * data that are keyed by id or name. Some questions go by the stored value and others by an entry
 * being there at all, so a setter and its question have to agree on that. SyncCheevStatus goes
 * further: it derives the open tier from the claimed achievements and counts those that are ready
 * to claim.
 */
#include <algorithm>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "foundation/Helpers.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/CheevoTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/records/TechIndex.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

// What the player owns, has seen or has done.
namespace omnira {

namespace {

constexpr int PointsForNextCheevTier = 6;

}  // namespace

UpgradeStatus ThePlayer::GetUpgradeStatusFor(const UpgradeTemplate& upgrade) const {
  return data.UpgradeStatus.Get(upgrade.UpgradeName, UpgradeStatus::NeverDiscovered);
}

void ThePlayer::UpdateUpgradeStatus(const UpgradeTemplate& upgrade, omnira::UpgradeStatus newStatus) {
  data.UpgradeStatus.Set(upgrade.UpgradeName, newStatus);
  Flush();
  // The status is stored by now, so whoever reacts to CounterChanged finds the upgrade purchased.
  // The old status isn't compared, so setting Purchased again reports it again.
  if (newStatus != UpgradeStatus::Purchased) return;
  CounterChanged(Counters::OwnedUpgrade, upgrade.UpgradeID);
  if (upgrade.UpgradeCardType == CardType::Rara)
    Device::Analytics().Send("RaraCardGet-" + upgrade.UpgradeName);
}

bool ThePlayer::HasDiscoveredUpgrade(const UpgradeTemplate& upgrade) const {
  // Relies on the order of the enum: NeverDiscovered, the answer for a missing entry, must not
  // rank above Undiscovered.
  return GetUpgradeStatusFor(upgrade) > UpgradeStatus::Undiscovered;
}

bool ThePlayer::HasFullyClaimedUpgrade(const UpgradeTemplate& upgrade) const {
  return GetUpgradeStatusFor(upgrade) == UpgradeStatus::Purchased;
}

bool ThePlayer::HasFullyClaimedUpgrade(std::string_view upgradeName) const {
  return HasFullyClaimedUpgrade(Database::Get()->GetUpgradeByName(upgradeName));
}

bool ThePlayer::HasGotOmniraUpgrade(std::string_view cardName) const {
  // The entry alone counts, whatever flag it holds; GetTotalOmniraCardsClaimed goes by the same
  // rule.
  return data.OmniraUpgradeStatus.Has(cardName);
}

void ThePlayer::SetOmniraUpgradeBought(const OmniraCardTemplate& card) {
  // Asked before Set, after which the answer would always be yes. A second purchase is logged but
  // doesn't raise the number of cards.
  if (HasGotOmniraUpgrade(card.CardName)) Log::Info("Hmm, just bought an upgrade i already have");
  data.OmniraUpgradeStatus.Set(card.CardName, true);
  Flush();
}

int ThePlayer::GetTotalOmniraCardsClaimed() const {
  return static_cast<int>(data.OmniraUpgradeStatus.Size());
}

bool ThePlayer::HasGotLoveProject(std::string_view cardName) const {
  return data.LoveProjectStatus.Has(cardName);
}

bool ThePlayer::OwnsResearchItem(const UpgradeTemplate& item) const {
  return data.ResearchOwned.Get(item.UpgradeID);
}

void ThePlayer::SetResearchOwned(const UpgradeTemplate& item) {
  data.ResearchOwned.Set(item.UpgradeID, true);
}

int ThePlayer::GetTechnologyRankFor(int upgradeID) const {
  return data.TechnologyRanks.Get(upgradeID);
}

void ThePlayer::SetTechnologyRank(int upgradeID, int rank) {
  data.TechnologyRanks.Set(upgradeID, rank);
}

bool ThePlayer::HasCompletedTechnology(const UpgradeTemplate& technology) const {
  const int* rank = data.TechnologyRanks.Find(technology.UpgradeID);
  // Without an entry a technology is incomplete, even if its rank count were 0.
  return rank && *rank >= technology.TechnologyRankCount;
}

int ThePlayer::GetCompletedTechs() const {
  int completed = 0;
  // Ranks whose technology the database doesn't know are skipped, and the bool adds 0 or 1.
  for (const auto& [id, rank] : data.TechnologyRanks)
    if (const auto* technology = FindOwned(Database::Get()->TechnologyTemplates, id))
      completed += HasCompletedTechnology(*technology);
  return completed;
}

int ThePlayer::GetDadozudazRankFor(int upgradeID) const {
  return data.DadozudazRanks.Get(upgradeID);
}

void ThePlayer::SetDadozudazRank(int upgradeID, int rank) {
  data.DadozudazRanks.Set(upgradeID, rank);
}

int ThePlayer::GetAppliedSUFPoints(SUFFlavour flavour) const {
  int applied = 0;
  for (const auto& [id, points] : data.SUFStati) {
    const auto* suf = FindOwned(Database::Get()->SUFTemplates, id);
    // An id without a template adds nothing, and neither do points of another flavour.
    if (suf && suf->TechIndex == TechIndexOf(flavour)) applied += points;
  }
  return applied;
}

int ThePlayer::GetSwitchboardStatus(int switchboardID) const {
  return data.SwitchboardStati.Get(switchboardID);
}

CheevStatus ThePlayer::GetAcheivementStatusFor(int cheevoID) const {
  return data.CheevStati.Get(cheevoID);
}

int ThePlayer::GetTotalCheevsClaimed() const {
  // Goes by the stored entries alone, whereas SyncCheevStatus counts just the claimed ones that
  // CheevoLookup holds.
  return static_cast<int>(std::ranges::count_if(
      data.CheevStati, [](const auto& entry) { return entry.second == CheevStatus::Claimed; }));
}

int ThePlayer::SyncCheevStatus() {
  const auto& cheevos = Database::Get()->CheevoLookup;
  int points = 0;
  // A pass of its own, because the points must be complete before the open tier is known and the
  // next pass can judge by it.
  for (const auto& [id, status] : data.CheevStati)
    if (status == CheevStatus::Claimed)
      if (const auto* cheevo = FindOwned(cheevos, id)) points += cheevo->TierPoints;
  // Whole-number division: 0 to 5 points open tier 1, 6 points open tier 2 and 13 points open tier
  // 3.
  const int unlockedTier = points / PointsForNextCheevTier + 1;

  int claimed = 0, ready = 0;
  for (const auto& [id, cheevo] : cheevos) {
    if (GetAcheivementStatusFor(id) == CheevStatus::Claimed)
      ++claimed;
    else if (cheevo->Tier <= unlockedTier && cheevo->GetCompletionStatus())
      ++ready;
  }
  // Registered as a maximum, so a smaller count leaves the counter as it was.
  RegisterSimpleMaximumStat(Counters::LifetimeCheevsClaimed, claimed);
  return ready;
}

bool ThePlayer::HasClaimedIslandLevelIntermediateTemplate(int intermediateID) const {
  return data.ClaimedIslandLevelUpIntermeidates.Has(intermediateID);
}

bool ThePlayer::HasViewedMessage(int messageID) const {
  return data.MessagesViewed.Get(messageID);
}

void ThePlayer::SetMessageViewed(int messageID) {
  data.MessagesViewed.Set(messageID, true);
}

bool ThePlayer::HasViewedTutorial(std::string_view viewID) const {
  return data.TutorialsViewed.Get(viewID);
}

void ThePlayer::SetTutorialViewed(std::string_view viewID) {
  // Add is reached just when there is no entry yet; a repeated call logs a warning and changes
  // nothing.
  if (data.TutorialsViewed.Has(viewID))
    Log::Warning("Uh oh, already done tute " + std::string(viewID));
  else
    data.TutorialsViewed.Add(viewID, true);
}

bool ThePlayer::HasProcessedMotd(std::string_view motdID) const {
  return data.ProcessedMotds.Has(motdID);
}

void ThePlayer::SetMotdProcessed(std::string_view motdID) {
  data.ProcessedMotds.Set(motdID, true);
  Flush();
}

bool ThePlayer::HasFoundHiddenObject(int day) const {
  return data.HiddenObjectsFound.Get(day);
}

bool ThePlayer::IsEligibleForAscension() const {
  // Goes by the league alone; timesAscended plays no part here.
  return data.League == Helpers::FirstLeague;
}

}  // namespace omnira
