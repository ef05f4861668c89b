#include "columns/records/RecipeAttempt.h"

#include <algorithm>

#include "columns/records/CombinatorLootItem.h"

namespace omnira {

RecipeAttempt::RecipeAttempt(const ComboTemplate& combo)
    : template_(&combo), unsatisfiedIngredients_(combo.CompiledContents) {}

bool RecipeAttempt::Needs(const CombinatorLootItem& item) const {
  return std::ranges::find(unsatisfiedIngredients_, item.Template) != unsatisfiedIngredients_.end();
}

void RecipeAttempt::Claim(CombinatorLootItem& item) {
  unsatisfiedIngredients_.erase(std::ranges::find(unsatisfiedIngredients_, item.Template));
  satisfiedIngredients_.emplace_back(&item);
}

}  // namespace omnira
