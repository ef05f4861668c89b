#pragma once

#include "columns/records/ComboTemplate.h"
#include "engine/store/OrderedMap.h"

namespace omnira {

// How many there are of each item, in the order in which they were first met.
using ItemCounts = engine::OrderedMap<const LootItemTemplate*, int>;

// Tries to make a combo out of these items, as often as they last. A recipe without ingredients makes
// nothing.
class RecipeAttempt {
 public:
  RecipeAttempt(const ComboTemplate& combo, const ItemCounts& items);

  bool WasSuccessful() const { return times_ > 0; }
  int Times() const { return times_; }
  // Takes out what all of them need.
  void Claim(ItemCounts& items) const;

 private:
  const ComboTemplate& combo_;
  int times_ = 0;
};

}  // namespace omnira
