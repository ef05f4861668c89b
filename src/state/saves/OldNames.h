/*
 * Ties the former name of a thing to its present one in a table that is fixed at compile time, and
 * declares the function that applies such a table to a player. A row carries a kind next to its
 * two names, as a name alone doesn't say what sort of thing is meant. The rows only view string
 * literals, so the table owns no memory and needs no setup before its first use.
 */
#pragma once

#include <span>
#include <string_view>

namespace omnira {

// Declared only by name, which is enough for a reference and spares those who include this header
// the whole record.
struct PlayerData;

// What the data has given another name. Saves hold such things by name: whatever a loaded one still calls by
// its old name goes on under the new one.
namespace OldNames {

// "Second Stage" is listed as a Card and "Second Spring" as an OmniraCard: the two kinds are told
// apart here and nowhere in the name.
enum class Kind { Item, Card, OmniraCard, Combo, Potion, Pet };
// The order of the members is the order within a row. Old and New have the same type, so a row
// with the two swapped would still compile.
struct Renamed {
  Kind What;
  // A view doesn't keep its text alive. Literals last as long as the program, but the strings
  // behind a table made at run time must outlive its use.
  std::string_view Old, New;
};

// A thing that is renamed again gets another row, below.
inline constexpr Renamed Table[] = {
    {Kind::Pet, "Puffy", "Pokey"},
    {Kind::Item, "Warhammer", "War Hammer"},
    {Kind::Item, "Honest Eight Ball", "Honest Coin"},
    {Kind::Item, "Friendly Invader", "Friendly Pixel"},
    {Kind::Item, "Mouldy Cheese", "Moldy Cheese"},
    {Kind::Item, "Suspicious Cheque", "Suspicious Check"},
    {Kind::Item, "Festive Jumper", "Festive Sweater"},
    {Kind::Item, "Candyfloss", "Cotton Candy"},
    {Kind::Item, "Plaster", "Bandage"},
    {Kind::Card, "Relic of Some Saint", "Relic of Some Knight"},
    {Kind::Card, "Unravelling Bandage", "Unraveling Bandage"},
    {Kind::Card, "Omnira's Phone Number", "Rerav's Phone Number"},
    {Kind::OmniraCard, "Foreign Accent", "Fancy Label"},
    {Kind::OmniraCard, "Magic Marker", "Spell Crayon"},
    {Kind::OmniraCard, "Lift Music", "Elevator Music"},
    {Kind::OmniraCard, "Bigger Crates", "Bigger Boxes"},
    {Kind::Combo, "Mother's Day", "Family Reunion"},
    {Kind::Combo, "Standing Very Still", "Shore Leave"},
    {Kind::Combo, "Back on One Foot", "Back on Your Feet"},
    {Kind::Combo, "Ask Again Later", "Best of Three"},
    {Kind::Combo, "Wish Upon a Satellite", "Small Wish, Good Signal"},
    {Kind::Combo, "Lunch and Order", "Lunch Heroics"},
    {Kind::Combo, "Cheese Toastie", "Grilled Cheese"},
    {Kind::Combo, "Spare Tyre", "Spare Tire"},
    {Kind::Combo, "Nearly Armoured", "Nearly Armored"},
    {Kind::Combo, "Washing-Up Rota", "Dish Duty"},
    {Kind::Potion, "Potion of Crates", "Potion of Boxes"},
    {Kind::Combo, "Sugar Rush", "Instant Energy"},
    {Kind::Combo, "Family Tree", "Tree With Ears"},
    {Kind::Card, "Second Stage", "Upper Stage"},
    {Kind::Card, "Second Seam", "Deeper Seam"},
    {Kind::Card, "Second Pair of Gloves", "Gloves on Gloves"},
    {Kind::Card, "Second Anchor", "Companion Anchor"},
    {Kind::OmniraCard, "Second Spring", "Spring Junior"},
    {Kind::OmniraCard, "Second Bowl", "Spare Bowl"},
    {Kind::OmniraCard, "Second Winch", "Racing Winches"},
    {Kind::OmniraCard, "Second Wand", "Left-Hand Wand"},
    {Kind::OmniraCard, "Second Layer", "Lower Layer"},
};

// The player is changed in place. Without a second argument the whole Table applies; a span of
// other rows can stand in for it.
void Replace(PlayerData& player, std::span<const Renamed> table = Table);

}  // namespace OldNames

}  // namespace omnira
