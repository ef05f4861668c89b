#pragma once

namespace omnira {

// How far a player has come with an upgrade card. Saves hold the numbers. From -90 on a card counts as
// discovered, only `Purchased` counts as owned.
enum class UpgradeStatus : int {
  NeverDiscovered = -200,
  Undiscovered = -100,
  OwnedButInRecovery = -90,
  DiscoveredAndPendingDeckAdd = -80,
  DiscoveredAndInUpgradeDeck = -60,
  DiscoveredAndInDiscardDeck = -40,
  RaraUnlocked = -20,
  Purchased = 50
};

}  // namespace omnira
