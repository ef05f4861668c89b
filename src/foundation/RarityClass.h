#pragma once

#include <string>

namespace omnira {

// How rare an item, card, egg, offer or mod is. Stored as its number; there is no 0.
enum class RarityClass { Common = 1, Uncommon = 2, Rare = 3, Epic = 4, Relic = 5 };

// "Epic"; a number without a name is written as digits.
std::string NameOf(RarityClass rarity);

}  // namespace omnira
