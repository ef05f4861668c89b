#pragma once

#include <vector>

#include "columns/dormant/EventTickerButton.h"

namespace omnira {

class ActiveLootItem;

// A strip at the side of the screen with a button for each collection that the player has begun. Collected
// pieces fly to it. No catch holds any, so it is made only when somebody asks for it.
class EventTicker final : public Component {
 public:
  std::vector<Ref<EventTickerButton>> ActiveEvents;  // in the order in which they began

  static EventTicker* Get();

  void ConsumeFragment(ActiveLootItem& item);
  static void ConsumePulledMessage(const ActiveLootItem& item, Callback<> whenRead);
  static void NotifyButtonTap(const EventTickerButton& button);

  const FragmentCollectionEvent* GetCollectionEventForFragmentCollection(
      const FragmentCollectionTemplate& collection) const;
  // Also a complete one.
  bool IsThisFragmentCollectionInProgress(const FragmentCollectionTemplate& collection) const {
    return ButtonFor(collection) != nullptr;
  }
  // Of those that lack a piece.
  int GetFragmentCollectionsInProgressCount() const { return int(Incomplete().size()); }
  const FragmentCollectionTemplate* GetRandomFragmentCollectionInProgress() const;
  const Fragment* GetUnacquiredFragmentInCollection(const FragmentCollectionTemplate& collection) const;

 private:
  EventTickerButton* ButtonFor(const FragmentCollectionTemplate& collection) const;
  std::vector<const FragmentCollectionTemplate*> Incomplete() const;
  EventTickerButton& CreateFragmentButton(const FragmentCollectionTemplate& collection);
  EventTickerButton& CreateEmptyButtonAndTweenIn();
};

}  // namespace omnira
