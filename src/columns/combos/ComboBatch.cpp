/*
 * Works out which combos a set of items makes and what they and the leftover singles are worth.
 * DoScan only computes; RegisterDiscoveries and Count write to the player's stats, and PayOut
 * lists the gains without granting them. CountUnseen runs all of these for items that are never
 * shown, and PaySaved uses it to settle a saved batch.
 */
#include "columns/combos/ComboBatch.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <string>
#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/RecipeAttempt.h"
#include "engine/store/OrderedMap.h"
#include "foundation/definitions/Database.h"
#include "state/player/FindOwned.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/records/GainKind.h"

namespace omnira {
namespace {

// Each tag once, in the order first met.
std::vector<std::string> TagsOf(const ItemCounts& items) {
  std::vector<std::string> tags;
  for (const auto& [item, count] : items)
    for (const std::string& tag : item->IdentityTags)
      if (std::ranges::find(tags, tag) == tags.end()) tags.push_back(tag);
  return tags;
}

// Each that can be made. Percentages for good come before gold.
std::vector<ComboBatch::Made> BestFirst(const ItemCounts& items) {
  std::vector<ComboBatch::Made> combos;
  // The tags only narrow the candidates; the attempt then checks them against the items
  // themselves.
  for (const auto& [number, combo] : Database::Get()->GetPossibleRecipesForTags(TagsOf(items)))
    if (RecipeAttempt(*combo, items).WasSuccessful()) combos.push_back({combo, 1, combo->GetEffectValue()});
  // Sorts downwards by type and then by value. Ties keep the database's order, so the same items
  // give the same result.
  std::ranges::stable_sort(combos, std::greater(), [](const ComboBatch::Made& each) {
    return std::pair(each.Combo->ComboType, each.Value);
  });
  return combos;
}

void AddToValueExtracted(const std::vector<std::string>& tags, double value) {
  // Credits the first tag alone, and at() throws if there is none.
  ThePlayer::Get()->IncrementSimpleDoubleStat(tags.at(0) + Counters::ValueExtracted, value);
}

}  // namespace

ComboBatch ComboBatch::DoScan(const Items& items) {
  ItemCounts left;
  for (const LootItemTemplate* item : items) ++left[item];
  std::vector<Made> combos = BestFirst(left);
  int all = 0;
  for (Made& each : combos) {
    // Tried against what better combos have left, so a combo that was possible at first may end
    // with zero times.
    const RecipeAttempt attempt(*each.Combo, left);
    attempt.Claim(left);
    all += each.Times = attempt.Times();
  }

  ComboBatch batch;
  constexpr int MostApart = 10;
  for (const auto& [combo, times, value] : combos) {
    // Up to ten in all, each making is an entry of its own: 4 of one and 3 of another give 7.
    // Beyond that a combo gets one entry: 8 times 5 becomes a value of 40.
    if (all <= MostApart)
      batch.Combos.insert(batch.Combos.end(), times, {combo, 1, value});
    else if (times > 0)
      batch.Combos.push_back({combo, times, times * value});
  }
  // The combos have taken those that came first.
  for (const LootItemTemplate* item : items | std::views::reverse)
    if (left[item]-- > 0) batch.Singles.push_back({item, item->GetSingleValue()});
  // Walking backwards keeps the latest copies. Of X, Y, X with one X claimed, the last X and then
  // Y are found, and this restores the order Y, X.
  std::ranges::reverse(batch.Singles);
  return batch;
}

double ComboBatch::SinglesGold() const {
  double gold = 0;
  for (const Single& single : Singles) gold += single.Gold;
  return gold;
}

void ComboBatch::RegisterDiscoveries() const {
  ThePlayer& player = *ThePlayer::Get();
  for (const Made& each : Combos) {
    const ComboTemplate* combo = each.Combo;
    // Triples are paid and counted, but don't enter the discoveries.
    if (combo->IsTriple) continue;
    player.RegisterStringStat(Counters::CombosDiscovered, combo->ComboName);
    player.RegisterStringStat(Counters::LifetimeCombosDiscovered, combo->ComboName);
    for (const std::string& tag : combo->ComboIdentityTags) {
      player.RegisterStringStat(tag + Counters::CombosDiscovered, combo->ComboName);
      player.RegisterStringStat(Counters::Lifetime(tag + "Discovered"), combo->ComboName);
    }
  }
}

std::vector<OwedGain> ComboBatch::PayOut() const {
  // The singles' gain is there even when it is zero, since the first row takes the first payment.
  std::vector<OwedGain> gains{{.Kind = GainKind::Gold, .Amount = SinglesGold()}};
  for (const auto& [combo, times, value] : Combos)
    gains.push_back(
        {.Kind = combo->ComboType == ComboTemplate::LumpSum ? GainKind::Gold : GainKind::Accumulator,
         .Amount = value,
         .Type = int(combo->ComboType)});
  return gains;
}

void ComboBatch::Count() const {
  ThePlayer& player = *ThePlayer::Get();
  for (const auto& [item, gold] : Singles) AddToValueExtracted(item->IdentityTags, gold);
  for (const auto& [combo, times, value] : Combos) {
    AddToValueExtracted(combo->ComboIdentityTags, value);
    // The value above is already the total, while the inventory needs one call for each making.
    for (int i = 0; i < times; ++i) {
      player.IncrementSimpleMaximumStat(Counters::CombosGained);
      player.AddComboInventory(*combo);
    }
  }
}

std::vector<OwedGain> ComboBatch::CountUnseen(const std::vector<std::string>& itemNames) {
  Items items;
  for (const std::string& name : itemNames)
    if (const auto* item = FindOwned(Database::Get()->LootItemTemplates, name)) items.push_back(item);
  const ComboBatch batch = DoScan(items);
  batch.RegisterDiscoveries();
  batch.Count();
  return batch.PayOut();
}

void ComboBatch::PaySaved() {
  auto& combiner = ThePlayer::Get()->data.CurrentCombiner;
  if (!combiner) return;
  std::vector<std::string> names;
  // Emptied before anything is paid, so a second call finds no items to pay again.
  for (const LootItemTemplate& saved : std::exchange(combiner->CurrentItems, {}))
    names.push_back(saved.DisplayName);
  // The whole batch is counted before the first gain is paid.
  for (const OwedGain& gain : CountUnseen(names)) PendingGains::Get()->Promise(gain).Pay();
}

}  // namespace omnira
