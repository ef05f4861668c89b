/*
 * Sets up an attempt at one combo with its compiled ingredients as the unsatisfied ones.
 */
#include "columns/RecipeAttempt.h"

#include "columns/CombinatorLootItem.h"
#include "foundation/NotBuilt.h"

namespace omnira {

// Keeps the combo's address, so the combo must outlive the attempt.
RecipeAttempt::RecipeAttempt(const ComboTemplate& combo)
    : template_(&combo), unsatisfiedIngredients_(combo.CompiledContents) {}

bool RecipeAttempt::Needs(const CombinatorLootItem&) const {
  return NotBuilt("RecipeAttempt::Needs");
}

void RecipeAttempt::Claim(CombinatorLootItem&) {
  NotBuilt("RecipeAttempt::Claim");
}

}  // namespace omnira
