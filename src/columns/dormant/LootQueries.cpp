/*
 * Two small questions about items and combos, answered from their templates alone.
 */
#include "columns/dormant/LootQueries.h"

#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"

namespace omnira {

bool HasCurrencyValue(const LootItemTemplate& item) {
  return item.GetBaseAlgoGoldValue(true, 0) > 0;
}

std::vector<std::string> GetSpecificComboValuePercentTagName(const ComboTemplate& combo) {
  std::vector<std::string> names;
  // All tags with the first ending come before those with the second: for A and B, two names
  // ending in SpecificComboValuePercent, then two in SeekerValuePercent.
  for (const char* ending : {"SpecificComboValuePercent", "SeekerValuePercent"})
    for (const std::string& tag : combo.ComboIdentityTags) names.push_back(tag + ending);
  return names;
}

}  // namespace omnira
