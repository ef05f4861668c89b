#pragma once

#include <string>

namespace omnira {

struct PetTemplate;

// The three slots, numbered from 1, for pets that stay on the island for good.
namespace Favourites {

inline constexpr float FavouritePetCooldownTime = 300;  // seconds, before bonuses

// Empty while there is none, or one that the game no longer has.
const std::string& NameIn(int slot);
// Seconds; the slot is locked while it is above 0.
float CooldownOf(int slot);
// The pet comes, if it isn't there yet, and the one before goes home.
void Choose(int slot, const PetTemplate& pet);

}  // namespace Favourites
}  // namespace omnira
