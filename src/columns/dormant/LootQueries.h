#pragma once

#include <string>
#include <vector>

// What earlier screens wanted to know of items and combos.
namespace omnira {

struct ComboTemplate;
struct LootItemTemplate;

bool HasCurrencyValue(const LootItemTemplate& item);
// The stat tags that raise this combo's value by its identity.
std::vector<std::string> GetSpecificComboValuePercentTagName(const ComboTemplate& combo);

}  // namespace omnira
