#pragma once

namespace omnira {
struct LootItemTemplate;
}

// What a collected item pays in gold: what it was worth as it was taken, whatever ends while it flies.
namespace omnira::LootBank {

constexpr double ShinyFactor = 50;

// What one from a box is worth now.
double Worth(const LootItemTemplate& item, bool isShiny);
// One from a bubble gains nothing by box levels.
double WorthInBubble(const LootItemTemplate& item, bool isShiny);
// For one from a box. The gold of its home counts for the cards that wait for it, unless it was shiny.
void Bank(const LootItemTemplate& item, bool isShiny, double gold);

}  // namespace omnira::LootBank
