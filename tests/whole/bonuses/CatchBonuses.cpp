/*
 * Turns the effects of bonuses on fishing into numbers. Caught makes ActingBonus::Tries casts at a
 * given wreck and sums what a small counting function finds in each box, and each measure differs
 * only in the wreck and in what it counts. The table at the end ties bonus names to an amount, a
 * direction and the measure that has to move that way.
 */
#include <algorithm>
#include <memory>

#include "cast/catch/CatchCalculator.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

using enum Promise;

// What many casts bring home, one box after the other.
template <class Count>
double Caught(const ColumnOccupant& wreck, Count count) {
  int caught = 0;
  for (int cast = 0; cast < ActingBonus::Tries; ++cast) {
    ThePlayer::Get()->data.CastsSinceLastFocus = 0;  // so that none is due
    // Each cast gets its own copy of the wreck, so that nothing a cast changes in it carries over
    // to the next.
    for (const auto& box : CatchCalculator::Get()->GenerateCatch({std::make_shared<ColumnOccupant>(wreck)}))
      caught += int(count(box->items));
  }
  return caught;
}

double Boxes() {
  return Caught({.WreckName = "Home"}, [](const auto&) { return 1; });
}

double Items() {
  return Caught({.WreckName = "Home"}, [](const auto& items) { return items.size(); });
}

double CommonItems() {
  return Caught({.WreckName = "Home"}, [](const auto& items) {
    // The projection turns an item's name into its rarity, so it is rarities that are compared.
    return std::ranges::count(items, RarityClass::Common, [](const std::string& item) {
      return Database::Get()->GetLootItemByName(item).Rarity;
    });
  });
}

// Among games there are toys.
template <const char* Tribe>
double ItemsOf() {
  return Caught({.WreckName = "Game"}, [](const auto& items) {
    return std::ranges::count(items, Tribe, [](const std::string& item) {
      return Database::Get()->GetLootItemByName(item).PrimaryTribeTag;
    });
  });
}

// Their eggs are of pets who are away.
double Focuses() {
  return Caught({.WreckName = "Superhero"}, [](const auto& items) {
    // Goes by the start of the name alone, without the database.
    return std::ranges::count_if(items,
                                 [](const std::string& item) { return item.starts_with("Unidentified"); });
  });
}

double PerksOfMasterChests() {
  return Caught({.fromWaiter = true, .Hint = "Boss", .WreckName = "Home"},
                [](const auto& items) { return std::ranges::count(items, "PerkSpecial"); });
}

// Named arrays, because a string literal cannot be a template argument.
constexpr char Fossil[] = "Fossil", PetFood[] = "PetFood";

constexpr ActingBonus Bonuses[] = {
    {"BonusUnrolledPullableChanceFlat", 100, More, Boxes},
    {"BonusUnrolledPullablesFlat", 1, More, Boxes},
    {"ExtraItemChanceFlat", 100, More, Items},
    {"CommonItemRejectChanceFlat", 50, Less, CommonItems},
    {"FossilAddedToAllBoxesFlat", 1, More, ItemsOf<Fossil>},
    {"ToyFoodBonusChanceFlat", 100, More, ItemsOf<PetFood>},
    {"FocusFindChanceFlat", 1010, More, Focuses},
    {"EggFocusBonusChanceFlat", 100, More, Focuses},
    {"GoldenTicketDoubleChanceFlat", 101, More, PerksOfMasterChests},
};

}  // namespace

// The table has static storage, so the span stays valid for the whole run.
std::span<const ActingBonus> ActingBonus::OfCatches() {
  return Bonuses;
}

}  // namespace omnira
