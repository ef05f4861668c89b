/*
 * Derives the player's level from claimed achievements and lays out the list that shows them.
 * Points are not stored but summed anew on each call, and Level, CanClaim and List follow from
 * them. A claim can therefore open the next tier at once.
 */
#include "prestige/achievements/Cheevos.h"

#include <algorithm>
#include <utility>

#include "events/tickets/TicketMachine.h"
#include "foundation/definitions/Database.h"
#include "prestige/records/CheevoTemplate.h"
#include "shell/widgets/ListLines.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira::Cheevos {
namespace {

using Rows = std::vector<SuperscrollCheevoInfo>;

bool IsClaimed(const CheevoTemplate& cheevo) {
  return ThePlayer::Get()->GetAcheivementStatusFor(cheevo.ID) == CheevStatus::Claimed;
}

std::vector<const CheevoTemplate*> ByTier() {
  std::vector<const CheevoTemplate*> cheevos;
  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup) cheevos.push_back(cheevo);
  // List needs equal tiers side by side to head each one once; a stable sort keeps the lookup's
  // order within a tier.
  std::ranges::stable_sort(cheevos, {}, &CheevoTemplate::Tier);
  return cheevos;
}

void AddTextLine(Rows& list, std::string text) {
  list.push_back({.SpecialIdentity = std::move(text)});
}

void AddSpacerLine(Rows& list) {
  AddTextLine(list, ListLines::Spacer);
}

std::string HeadingOf(int tier) {
  if (tier <= Level()) return "Level " + std::to_string(tier);
  // The remainder is 0 right at a new level: 12 points ask for 6 more, 14 for 4.
  return "<size=90%>Complete up to " + std::to_string(PointsPerLevel - Points() % PointsPerLevel) +
         " more to Unlock Level " + std::to_string(tier) + ":";
}

}  // namespace

int Points() {
  int points = 0;
  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup)
    if (IsClaimed(*cheevo)) points += cheevo->TierPoints;
  return points;
}

bool AreAllClaimed() {
  return std::ranges::all_of(Database::Get()->CheevoLookup,
                             [](const auto& entry) { return IsClaimed(*entry.second); });
}

bool CanClaim(const CheevoTemplate& cheevo) {
  return !IsClaimed(cheevo) && cheevo.Tier <= Level() && cheevo.GetCompletionStatus();
}

void Claim(const CheevoTemplate& cheevo) {
  // Nothing is checked here: callers ask CanClaim first, or a second call would win the reward
  // again.
  ThePlayer& player = *ThePlayer::Get();
  player.data.CheevStati.Set(cheevo.ID, CheevStatus::Claimed);
  TicketMachine::Win(cheevo.RewardValue);
  player.IncrementSimpleMaximumStat(Counters::CheevsClaimed);
  player.Flush();
}

Rows List(std::span<const int> justClaimed) {
  const int nextTier = Level() + 1;
  Rows list, claimed;
  int headedTier = 0;
  for (const CheevoTemplate* cheevo : ByTier()) {
    if (IsClaimed(*cheevo) && std::ranges::count(justClaimed, cheevo->ID) == 0) {
      claimed.push_back({.CheevoID = cheevo->ID});
    } else if (cheevo->Tier <= nextTier) {
      // The exchange returns the tier headed before, so the heading comes with the first row of a
      // tier. A tier whose rows all went to the claimed section gets none.
      if (std::exchange(headedTier, cheevo->Tier) != cheevo->Tier) AddTextLine(list, HeadingOf(cheevo->Tier));
      list.push_back({.CheevoID = cheevo->ID, .HintedButNotAllowed = cheevo->Tier == nextTier});
    }
  }
  if (claimed.empty()) return list;
  // An empty list alone doesn't prove it: unclaimed ones may lie beyond the next tier, where they
  // aren't listed.
  if (list.empty() && AreAllClaimed()) AddTextLine(list, "You have them all!");
  AddSpacerLine(list);
  AddTextLine(list, "Claimed Achievements");
  AddSpacerLine(list);
  list.insert(list.end(), claimed.begin(), claimed.end());
  return list;
}

}  // namespace omnira::Cheevos
