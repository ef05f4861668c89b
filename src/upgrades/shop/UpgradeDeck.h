#pragma once

#include <vector>

namespace omnira {

struct UpgradeTemplate;

// Where a card came from, if that changes how it flies in.
enum class DeckCardMetadata : int { None = 0, BreakpointSource = 1 };

// A pile of cards in the launcher shop. No card is in it twice.
class UpgradeDeck {
 public:
  struct Entry {
    const UpgradeTemplate* Card;
    DeckCardMetadata Metadata;
  };

  // One that it holds already stays where it is.
  void AddToBottom(const UpgradeTemplate& upg, DeckCardMetadata metadata = DeckCardMetadata::None);
  // From the top of a pile that isn't empty.
  const UpgradeTemplate& Draw() { return *DrawWithMetadata().Card; }
  Entry DrawWithMetadata();
  void LogicalShuffle();
  // Nobody should have to wait for the card that brings treasure maps.
  void MaybeDoCartographyCheat();

  int GetCount() const { return int(cards_.size()); }
  bool IsEmpty() const { return cards_.empty(); }
  const std::vector<Entry>& Cards() const { return cards_; }  // from the top

  // Play never calls these.
  void RemoveCard(const UpgradeTemplate& nukedUpgrade);
  DeckCardMetadata GetMetadataFor(const UpgradeTemplate& chosen) const;

 private:
  std::vector<Entry> cards_;
};

}  // namespace omnira
