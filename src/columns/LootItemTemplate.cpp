/*
 * Answers tag lookups on a loot item by exact match and works out its gold value before prestige.
 */
#include "columns/LootItemTemplate.h"

#include <algorithm>
#include <cmath>

namespace omnira {

bool LootItemTemplate::HasIdentityTag(std::string_view tag) const {
  return std::ranges::find(IdentityTags, tag) != IdentityTags.end();
}

bool LootItemTemplate::HasBehaviour(std::string_view tag) const {
  return std::ranges::find(SpecialBehaviourTags, tag) != SpecialBehaviourTags.end();
}

double LootItemTemplate::GetNoPrestigeBaseValue() const {
  // -1 marks a value to be derived; other values, zero included, are returned as they are.
  if (GoldValue != -1) return GoldValue;
  const float tier = static_cast<float>(WreckHelper);
  // Tier 2 with spawn weight 100 gives 16 * 20 = 320, halved to 160.
  const float derived = std::pow(tier, 4.0f) * (2000.0f / static_cast<float>(SpawnWeight));
  return std::nearbyint(derived * 0.5);
}

}  // namespace omnira
