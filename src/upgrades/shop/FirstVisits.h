#pragma once

// How a new player learns to spend gold in the launcher shop.
namespace omnira::FirstVisits {

// Some visits find at least the gold that their lesson is about. Once a cast, however often the shop is
// opened. Answers what the player has got.
double HandOutGold();

// The player is kept in while there is gold for ranks, or until anything was bought.
enum class ToBuy { Nothing, Ranks, Anything };
ToBuy WhatIsToBuy();

}  // namespace omnira::FirstVisits
