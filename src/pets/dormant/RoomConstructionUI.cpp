/*
 * Opens the room list afresh, scrolled to the top with no blueprint chosen, and passes the
 * inspected blueprint on to the observer.
 */
#include "pets/dormant/RoomConstructionUI.h"

#include "engine/ui/ListView.h"

namespace omnira {

void RoomConstructionUI::ShowYourselfYouCoward(SceneObject* caller) {
  SourceViz = caller;
  BaseUI::ShowYourselfYouCoward();
  SetCardStatuses();
  controller->Object().Get<ListView>().ScrollToTop();
  TheObserver->SyncToItem(nullptr, false);
  TheObserver->InitialInvokeDisplay();
}

void RoomConstructionUI::PlayerIsInspecting(const BuildingTemplate& blueprint) {
  // An empty SourceViz gives false: the screen wasn't opened from a slot.
  TheObserver->SyncToItem(&blueprint, bool(SourceViz));
}

}  // namespace omnira
