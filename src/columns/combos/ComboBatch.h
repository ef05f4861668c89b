#pragma once

#include <vector>

#include "state/records/OwedGain.h"

namespace omnira {

struct ComboTemplate;
struct LootItemTemplate;

// What the items of a catch make together, and what they pay. An item is in one combo at most.
struct ComboBatch {
  using Items = std::vector<const LootItemTemplate*>;

  std::vector<const ComboTemplate*> Combos;  // the best one first, as often as it is made
  Items Singles;                             // what is in none
  double SinglesGold = 0;

  // Matches all of them anew: a later item can take an earlier one away into a better combo.
  static ComboBatch DoScan(Items items);
  void RegisterDiscoveries() const;

  // For the singles, then for each combo.
  std::vector<OwedGain> PayOut() const;
  // Enters them into the player's statistics, and the combos into the collection.
  void Count() const;
};

}  // namespace omnira
