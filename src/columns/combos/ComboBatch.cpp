#include "columns/combos/ComboBatch.h"

#include <algorithm>
#include <string>
#include <utility>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/RecipeAttempt.h"
#include "engine/scene/Log.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/records/GainKind.h"

namespace omnira {
namespace {

// Takes out what the combo needs, if all of it is there.
bool TakeFor(const ComboTemplate& combo, ComboBatch::Items& items) {
  RecipeAttempt attempt(combo);
  ComboBatch::Items rest;
  for (const LootItemTemplate* item : items)
    attempt.Needs(*item) ? attempt.Claim(*item) : rest.push_back(item);
  if (attempt.WasSuccessful()) items = std::move(rest);
  return attempt.WasSuccessful();
}

std::vector<std::string> TagsOf(const ComboBatch::Items& items) {
  std::vector<std::string> tags;
  for (const LootItemTemplate* item : items)
    for (const std::string& tag : item->IdentityTags)
      if (std::ranges::find(tags, tag) == tags.end()) tags.push_back(tag);
  return tags;
}

// Those that can be made. Percentages for good come before gold.
std::vector<const ComboTemplate*> BestFirst(const ComboBatch::Items& items) {
  struct Candidate {
    ComboTemplate::ComboEffectType Type;
    double Value;
    const ComboTemplate* Combo;
  };
  std::vector<Candidate> candidates;
  for (const auto& [number, combo] : Database::Get()->GetPossibleRecipesForTags(TagsOf(items)))
    if (ComboBatch::Items rest = items; TakeFor(*combo, rest))
      candidates.push_back({combo->ComboType, combo->GetEffectValue(), combo});
  std::ranges::stable_sort(candidates, std::greater(),
                           [](const Candidate& each) { return std::pair(each.Type, each.Value); });
  std::vector<const ComboTemplate*> combos;
  for (const Candidate& each : candidates) combos.push_back(each.Combo);
  return combos;
}

void AddToValueExtracted(const std::vector<std::string>& tags, double value) {
  ThePlayer::Get()->IncrementSimpleDoubleStat(tags.at(0) + Counters::ValueExtracted, value);
}

}  // namespace

ComboBatch ComboBatch::DoScan(Items items) {
  constexpr std::size_t MostCombos = 99;
  ComboBatch batch;
  for (const ComboTemplate* combo : BestFirst(items))
    while (batch.Combos.size() < MostCombos && TakeFor(*combo, items)) batch.Combos.push_back(combo);
  if (batch.Combos.size() == MostCombos)
    Log::Warning("Apparantly I've got >100 successful recipes. somethings messed uep");
  for (const LootItemTemplate* item : items) batch.SinglesGold += item->GetSingleValue();
  batch.Singles = std::move(items);
  return batch;
}

void ComboBatch::RegisterDiscoveries() const {
  ThePlayer& player = *ThePlayer::Get();
  for (const ComboTemplate* combo : Combos) {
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
  std::vector<OwedGain> gains{{.Kind = GainKind::Gold, .Amount = SinglesGold}};
  for (const ComboTemplate* combo : Combos)
    gains.push_back(
        {.Kind = combo->ComboType == ComboTemplate::LumpSum ? GainKind::Gold : GainKind::Accumulator,
         .Amount = combo->GetEffectValue(),
         .Type = int(combo->ComboType)});
  return gains;
}

void ComboBatch::Count() const {
  ThePlayer& player = *ThePlayer::Get();
  for (const LootItemTemplate* item : Singles)
    AddToValueExtracted(item->IdentityTags, item->GetSingleValue());
  for (const ComboTemplate* combo : Combos) {
    AddToValueExtracted(combo->ComboIdentityTags, combo->GetEffectValue());
    player.IncrementSimpleMaximumStat(Counters::CombosGained);
    player.AddComboInventory(*combo);
  }
}

}  // namespace omnira
