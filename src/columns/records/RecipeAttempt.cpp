/*
 * Finds how many times a stock covers a recipe, limited by its scarcest ingredient, and takes that
 * many out again.
 */
#include "columns/records/RecipeAttempt.h"

#include <algorithm>
#include <limits>

namespace omnira {

RecipeAttempt::RecipeAttempt(const ComboTemplate& combo, const ItemCounts& items) : combo_(combo) {
  const auto& needed = combo.CompiledContents;
  if (needed.empty()) return;
  times_ = std::numeric_limits<int>::max();
  // An ingredient listed twice is divided by two: 5 in stock last 5 / 2 = 2 times.
  for (const LootItemTemplate* item : needed)
    times_ = std::min(times_, items.Get(item) / int(std::ranges::count(needed, item)));
}

void RecipeAttempt::Claim(ItemCounts& items) const {
  if (!WasSuccessful()) return;
  // One that is listed twice is also visited twice here, so both its shares go.
  for (const LootItemTemplate* item : combo_.CompiledContents) items[item] -= times_;
}

}  // namespace omnira
