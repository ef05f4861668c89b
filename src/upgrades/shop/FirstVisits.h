#pragma once

// How a new player learns to spend gold in the launcher shop.
namespace omnira::FirstVisits {

// Some visits find just the gold that their lesson is about. Once a cast, however often the shop is opened.
void HandOutGold();

// For as long as there is gold for it, the player is kept in.
enum class ToBuy { Nothing, Ranks, Anything };
ToBuy WhatIsToBuy();

}  // namespace omnira::FirstVisits
