#pragma once

#include <vector>

#include "columns/records/ComboTemplate.h"
#include "engine/scene/Ref.h"
#include "foundation/Prelude.h"

namespace omnira {

class CombinatorLootItem;

// Tries to make one combo out of the items of a batch.
class RecipeAttempt {
 public:
  explicit RecipeAttempt(const ComboTemplate& combo);

  bool Needs(const CombinatorLootItem& item) const;
  void Claim(CombinatorLootItem& item);
  bool WasSuccessful() const { return unsatisfiedIngredients_.empty(); }

  const ComboTemplate& Template() const { return *template_; }
  const std::vector<Ref<CombinatorLootItem>>& SatisfiedIngredients() const { return satisfiedIngredients_; }

 private:
  const ComboTemplate* template_;
  std::vector<const LootItemTemplate*> unsatisfiedIngredients_;
  std::vector<Ref<CombinatorLootItem>> satisfiedIngredients_;
};

}  // namespace omnira
