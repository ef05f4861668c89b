#pragma once

namespace omnira {
struct LootItemTemplate;
}

// What a collected item pays in gold.
namespace omnira::LootBank {

constexpr double ShinyFactor = 50;

// One that came out of a box. The gold of its home counts for the cards that wait for it, unless it was
// shiny.
void Bank(const LootItemTemplate& item, bool isShiny);
// One from a bubble, which gains nothing by box levels.
void BankBubble(const LootItemTemplate& item, bool isShiny);

}  // namespace omnira::LootBank
