#pragma once

#include <string>

#include "foundation/RarityClass.h"

namespace omnira {
struct LootItemTemplate;
struct WreckTemplate;
}  // namespace omnira

// What a collected item does for the player, besides its gold (`LootBank`).
namespace omnira::LootGains {

// Into the statistics, whatever it is.
void Count(const LootItemTemplate* item);
// What a pet gives comes from no box, but whoever collects such items has one more.
void CountByName(const LootItemTemplate& item);
// Coffee wakes, and some cards wait for a certain item.
void ActByName(const LootItemTemplate& item);
// For each one that is taken: it enters the statistics, and fever pays for it. Answers the tickets.
int Register(const LootItemTemplate* item);

// Joins the combos of its catch instead of paying by itself.
bool JoinsCombos(const LootItemTemplate& item, bool isShiny);
// How many more of it luck makes.
int RollCopies();

// Under which the player's trinkets are counted. Level 1 is bronze.
std::string TrinketName(const LootItemTemplate& item, int level);
// The name of the catalogue that it opens; empty for what is none.
std::string CatalogOf(const LootItemTemplate& item);
// Gives back a card of the wreck that a reset took away. Its name, or empty if there is none.
std::string RecoverCard(const WreckTemplate& wreck);

// A focus goes into an empty slot. Where there is none it turns into dust.
struct FocusFound {
  RarityClass Rarity{};
  int EmptySlots = 0;  // before it came
};
FocusFound KeepFocus(const LootItemTemplate& item);

}  // namespace omnira::LootGains
