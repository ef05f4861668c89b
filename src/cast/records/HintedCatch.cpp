/*
 * Looks up the definition of a hinted box and removes released items from it, keeping items and
 * looks aligned.
 */
#include "cast/records/HintedCatch.h"

#include "foundation/definitions/Database.h"

namespace omnira {

const AugmentedPullableTemplate& HintedPullable::GetPullableTemplate() const {
  return Database::Get()->GetPullableByName(PT);
}

void HintedPullable::Forget(std::size_t item) {
  items.erase(items.begin() + std::ptrdiff_t(item));
  // Looks may be the shorter list, so an item without one has nothing to remove there.
  if (item < looks.size()) looks.erase(looks.begin() + std::ptrdiff_t(item));
}

void HintedPullable::Forget(std::string_view lootItemName, ItemLook look) {
  const std::size_t none = items.size();
  std::size_t found = none;
  // Going backwards, the last item of that name is the fallback, and each earlier one with the
  // right look replaces it. With looks Ordinary, Shiny, Shiny and Shiny wanted, index 1 goes.
  for (std::size_t item = none; item-- > 0;)
    if (items[item] == lootItemName && (found == none || LookOf(item) == look)) found = item;
  if (found != none) Forget(found);
}

}  // namespace omnira
