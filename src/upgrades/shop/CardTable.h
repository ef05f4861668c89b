#pragma once

#include <array>

#include "upgrades/shop/UpgradeDeck.h"

namespace omnira {

// The card game of one visit to the launcher shop. New cards wait until they can join the draw pile. Its top
// card is dealt into each free slot; the player buys one of the two, and the other is discarded. When the
// draw pile is empty, the discard pile takes its place.
//
// It isn't saved: the status of each card tells the next visit where to lay it.
class CardTable {
 public:
  enum class Action { None, Admit, Swap, Deal };

  CardTable() = default;
  // What was dealt or discarded at the last visit is back in the draw pile.
  explicit CardTable(int rerolls);

  UpgradeDeck PendingCards, DrawDeck, DiscardDeck;
  std::array<const UpgradeTemplate*, 2> Slots{};
  int RerollsAllowed = 0;

  bool HasCards() const;
  // Counts for nothing unless the card waits for the shop: others are a merchant's, or were a gift before.
  void Receive(const UpgradeTemplate& card, DeckCardMetadata metadata = DeckCardMetadata::None);

  // What is due now: new cards first, then the discard pile, then dealing.
  Action NextAction() const;
  UpgradeDeck::Entry AdmitPendingCard();
  void DoDiscardSwap();
  // Answers which one.
  int DrawToSlot();

  // Spends the gold, whatever the player has. A card with further ranks stays in its slot.
  void Buy(int slot);
  bool CanReroll() const { return RerollsAllowed > 0 && HasCards(); }
  // All cards are in the draw pile again.
  void Reroll();

 private:
  void CheckForPendingsUnlockedWhileClosed();
  void EmptySlots();
  void SaveSlots();
};

}  // namespace omnira
