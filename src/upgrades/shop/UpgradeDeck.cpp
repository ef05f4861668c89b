/*
 * Keeps a pile of cards in a vector whose front is the top, and tells cards apart by the address
 * of their template.
 */
#include "upgrades/shop/UpgradeDeck.h"

#include <algorithm>
#include <utility>

#include "foundation/Collections.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

void UpgradeDeck::AddToBottom(const UpgradeTemplate& upg, DeckCardMetadata metadata) {
  if (std::ranges::find(cards_, &upg, &Entry::Card) == cards_.end()) cards_.push_back({&upg, metadata});
}

void UpgradeDeck::RemoveCard(const UpgradeTemplate& nukedUpgrade) {
  std::erase_if(cards_, [&](const Entry& entry) { return entry.Card == &nukedUpgrade; });
}

UpgradeDeck::Entry UpgradeDeck::DrawWithMetadata() {
  // Copied before the erase; on an empty pile at throws std::out_of_range.
  const Entry top = cards_.at(0);
  cards_.erase(cards_.begin());
  return top;
}

void UpgradeDeck::LogicalShuffle() {
  cards_ = Shuffle(std::move(cards_));
}

void UpgradeDeck::MaybeDoCartographyCheat() {
  // The other cards keep their order. A shuffle afterwards would undo this, so it has to come
  // last.
  std::ranges::stable_partition(cards_,
                                [](const Entry& entry) { return entry.Card->UpgradeName == "Cartography"; });
}

DeckCardMetadata UpgradeDeck::GetMetadataFor(const UpgradeTemplate& chosen) const {
  const auto found = std::ranges::find(cards_, &chosen, &Entry::Card);
  return found == cards_.end() ? DeckCardMetadata::None : found->Metadata;
}

}  // namespace omnira
