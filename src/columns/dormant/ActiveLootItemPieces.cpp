/*
 * Turns a caught item into a piece or a message, and later hands it to the EventTicker in place of
 * a catch record.
 */
#include "columns/dormant/EventTicker.h"
#include "columns/loot/ActiveLootItem.h"
#include "shell/juice/Ephemerals.h"

// Items that are a piece of a collection, or a message in a bottle.
namespace omnira {

void ActiveLootItem::SyncToFragment(const Fragment& fragment) {
  FragmentTemplate = &fragment;
  Handled = IsInPendingCatch = false;
  IconRenderer->SetPicture(fragment.FragmentSpriteName);
}

void ActiveLootItem::SyncToMessage(const PulledMessageTemplate& message) {
  MessageTemplate = &message;
  Handled = IsInPendingCatch = false;
  IconRenderer->SetPicture("MessageInABottle");
}

bool ActiveLootItem::CollectWithoutRecord() {
  // Without a piece it must hold a message. Handled stays false here, and WhenScreenEnds goes
  // along as the callback for when it is read.
  if (!FragmentTemplate) {
    EventTicker::ConsumePulledMessage(*this, WhenScreenEnds());
    return false;
  }
  Handled = true;
  PopNotification(1, false, SpecialLootItemNotificationType::Normal);
  // This destroys the item's icon.
  EventTicker::Get()->ConsumeFragment(*this);
  LeaveWorld();
  DestroyAfter(Object(), 8);
  return true;
}

}  // namespace omnira
