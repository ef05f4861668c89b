#include "columns/records/RecipeAttempt.h"

#include <algorithm>

namespace omnira {

bool RecipeAttempt::Needs(const LootItemTemplate& item) const {
  return std::ranges::find(unsatisfiedIngredients_, &item) != unsatisfiedIngredients_.end();
}

void RecipeAttempt::Claim(const LootItemTemplate& item) {
  unsatisfiedIngredients_.erase(std::ranges::find(unsatisfiedIngredients_, &item));
}

}  // namespace omnira
