#pragma once

#include <string>
#include <vector>

#include "state/records/OwedGain.h"

namespace omnira {

struct ComboTemplate;
struct LootItemTemplate;

// What the items of a catch make together. An item is in one combo at most. All of it is priced once, when it
// is matched: what is shown is what is paid and counted, whatever begins or ends meanwhile.
struct ComboBatch {
  using Items = std::vector<const LootItemTemplate*>;

  // In none of the combos.
  struct Single {
    const LootItemTemplate* Item;
    double Gold;
  };
  // A row of combos of one kind. While there are few, each has its own.
  struct Made {
    const ComboTemplate* Combo;
    int Times;
    double Value;  // of all together: gold for a lump sum, percent otherwise
  };

  std::vector<Single> Singles;
  std::vector<Made> Combos;  // the best one first

  // Matches all of them anew: a later item can take an earlier one away into a better combo.
  static ComboBatch DoScan(const Items& items);
  double SinglesGold() const;
  void RegisterDiscoveries() const;

  // For the singles, then for each row of combos.
  std::vector<OwedGain> PayOut() const;
  // Enters them into the player's statistics, and the combos into the collection.
  void Count() const;

  // All that these items make, for combos that nobody sees any more. Answers what they pay.
  static std::vector<OwedGain> CountUnseen(const std::vector<std::string>& itemNames);
  // What an older save owes without an amount: all that the items of its last batch make, at today's price.
  static void PaySaved();
};

}  // namespace omnira
