/*
 * Holds the rules for the shop's card piles and two slots, and keeps each card's saved status in
 * step with them. The constructor gathers the draw pile from the statuses. After that NextAction
 * names the step that is due, and AdmitPendingCard, DoDiscardSwap or DrawToSlot carries it out.
 * Buy and Reroll can empty the slots, which makes dealing due again.
 */
#include "upgrades/shop/CardTable.h"

#include <algorithm>

#include "state/player/FindOwned.h"
#include "state/player/ThePlayer.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

using enum UpgradeStatus;

CardTable::CardTable(int rerolls) : RerollsAllowed(rerolls) {
  ThePlayer& player = *ThePlayer::Get();
  // Loops over a copy, because UpdateUpgradeStatus changes the player's statuses during the loop.
  for (const auto statuses = player.data.UpgradeStatus; const auto& [name, status] : statuses) {
    if (status != DiscoveredAndInUpgradeDeck && status != DiscoveredAndInDiscardDeck) continue;
    const UpgradeTemplate* card = FindOwned(Database::Get()->UpgradeTemplates, name);
    if (!card) continue;
    player.UpdateUpgradeStatus(*card, DiscoveredAndInUpgradeDeck);
    DrawDeck.AddToBottom(*card);
  }
  DrawDeck.LogicalShuffle();
  SaveSlots();
  CheckForPendingsUnlockedWhileClosed();
}

void CardTable::CheckForPendingsUnlockedWhileClosed() {
  for (const auto& [name, status] : ThePlayer::Get()->data.UpgradeStatus) {
    if (status != DiscoveredAndPendingDeckAdd) continue;
    if (const UpgradeTemplate* card = FindOwned(Database::Get()->UpgradeTemplates, name)) Receive(*card);
  }
}

bool CardTable::HasCards() const {
  return Slots[0] || Slots[1] || !PendingCards.IsEmpty() || !DrawDeck.IsEmpty() || !DiscardDeck.IsEmpty();
}

void CardTable::Receive(const UpgradeTemplate& card, DeckCardMetadata metadata) {
  if (card.UpgradeCardType != CardType::Rara &&
      ThePlayer::Get()->GetUpgradeStatusFor(card) == DiscoveredAndPendingDeckAdd)
    PendingCards.AddToBottom(card, metadata);
}

CardTable::Action CardTable::NextAction() const {
  // The order matters: a swap is due as soon as the draw pile is empty, even while both slots are
  // full, and dealing needs both a card and a free slot.
  if (!PendingCards.IsEmpty()) return Action::Admit;
  if (DrawDeck.IsEmpty()) return DiscardDeck.IsEmpty() ? Action::None : Action::Swap;
  return Slots[0] && Slots[1] ? Action::None : Action::Deal;
}

UpgradeDeck::Entry CardTable::AdmitPendingCard() {
  const UpgradeDeck::Entry entry = PendingCards.DrawWithMetadata();
  ThePlayer::Get()->UpdateUpgradeStatus(*entry.Card, DiscoveredAndInUpgradeDeck);
  DrawDeck.AddToBottom(*entry.Card, entry.Metadata);
  return entry;
}

void CardTable::DoDiscardSwap() {
  // The draw pile must be empty here, as NextAction ensures, so that the swap leaves an empty
  // discard pile.
  std::swap(DrawDeck, DiscardDeck);
  for (const auto& entry : DrawDeck.Cards())
    ThePlayer::Get()->UpdateUpgradeStatus(*entry.Card, DiscoveredAndInUpgradeDeck);
  DrawDeck.LogicalShuffle();
}

int CardTable::DrawToSlot() {
  // Takes the first free slot. There must be one, since the result is dereferenced unchecked;
  // NextAction answers Deal only then.
  const auto slot = std::ranges::find(Slots, nullptr);
  DrawDeck.MaybeDoCartographyCheat();
  *slot = &DrawDeck.Draw();
  SaveSlots();
  return int(slot - Slots.begin());
}

void CardTable::Buy(int slot) {
  const UpgradeTemplate& bought = *Slots.at(slot);
  CardRules::BuyForGold(bought);
  if (bought.Ranks.size() > 1) return;
  // With two slots, 1 - slot is the other one: buying from slot 0 discards the card in slot 1.
  if (const UpgradeTemplate* other = Slots.at(1 - slot)) {
    ThePlayer::Get()->UpdateUpgradeStatus(*other, DiscoveredAndInDiscardDeck);
    DiscardDeck.AddToBottom(*other);
  }
  EmptySlots();
}

// Counts down without a check, so CanReroll must be asked first. No status is written: the
// constructor puts cards of either pile's status into the draw pile anyway.
void CardTable::Reroll() {
  --RerollsAllowed;
  for (const UpgradeTemplate* card : Slots)
    if (card) DrawDeck.AddToBottom(*card);
  EmptySlots();
  while (!DiscardDeck.IsEmpty()) DrawDeck.AddToBottom(DiscardDeck.Draw());
  DrawDeck.LogicalShuffle();
}

void CardTable::EmptySlots() {
  Slots = {};
  SaveSlots();
}

void CardTable::SaveSlots() {
  const auto nameIn = [this](int slot) { return Slots[slot] ? Slots[slot]->UpgradeName : std::string(); };
  ThePlayer& player = *ThePlayer::Get();
  player.data.SlotOneUpgradeName = nameIn(0);
  player.data.SlotTwoUpgradeName = nameIn(1);
  player.Flush();
}

}  // namespace omnira
