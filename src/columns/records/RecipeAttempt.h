#pragma once

#include <vector>

#include "columns/records/ComboTemplate.h"

namespace omnira {

// Tries to make one combo out of the items that it is shown.
class RecipeAttempt {
 public:
  explicit RecipeAttempt(const ComboTemplate& combo) : unsatisfiedIngredients_(combo.CompiledContents) {}

  bool Needs(const LootItemTemplate& item) const;
  void Claim(const LootItemTemplate& item);
  bool WasSuccessful() const { return unsatisfiedIngredients_.empty(); }

 private:
  std::vector<const LootItemTemplate*> unsatisfiedIngredients_;
};

}  // namespace omnira
