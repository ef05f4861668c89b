/*
 * Derives a combo's multipliers and rarity from its ingredients in CompiledContents, so that list
 * must be filled before they mean anything.
 */
#include "columns/ComboTemplate.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace omnira {

std::vector<std::string> ComboTemplate::GetRequiredItems() const {
  std::vector<std::string> names{RequiredItem1, RequiredItem2, RequiredItem3};
  std::erase(names, "");
  return names;
}

float ComboTemplate::elementMultiplier() const {
  switch (CompiledContents.size()) {
    case 2:
      return 1.4f;
    case 3:
      return 2.4f;
    default:
      return 1;
  }
}

// Multiplies over the ingredients: a Common and a Rare give 1.1 * 1.4 = 1.54. With none the
// product stays 1.
float ComboTemplate::rarityMultiplier() const {
  float product = 1;
  for (const LootItemTemplate* item : CompiledContents) product *= GetRarityDifficultlyMultiplierFor(*item);
  return product;
}

RarityClass ComboTemplate::ImpliedRarity() const {
  if (CompiledContents.empty()) return RarityClass::Common;
  int sum = 0;
  for (const LootItemTemplate* item : CompiledContents) sum += static_cast<int>(item->Rarity);
  const float mean = static_cast<float>(sum) / static_cast<float>(CompiledContents.size());
  // A mean between two rarities rounds up: 1 and 2 average 1.5 and give 2. The clamp keeps the
  // cast within the five classes.
  return static_cast<RarityClass>(std::clamp(static_cast<int>(std::ceil(mean)), 1, 5));
}

float ComboTemplate::GetRarityDifficultlyMultiplierFor(const LootItemTemplate& item) {
  switch (item.Rarity) {
    case RarityClass::Common:
      return 1.1f;
    case RarityClass::Uncommon:
      return 1.2f;
    case RarityClass::Rare:
      return 1.4f;
    case RarityClass::Epic:
      return 1.6f;
    case RarityClass::Relic:
      return 2;
  }
  // Reached when the rarity is none of the five cases, instead of pricing the item with a made-up
  // factor.
  throw std::out_of_range(item.DisplayName + " has no rarity");
}

}  // namespace omnira
