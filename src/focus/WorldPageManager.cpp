/*
 * Passes the name of each page operation to NotBuilt and does nothing else: the arguments stay
 * unread, and LivePages isn't touched.
 */
#include "focus/WorldPageManager.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void WorldPageManager::Repage(const std::vector<Ref<ActivePullable>>&, bool, ActivePullable*) {
  NotBuilt("WorldPageManager::Repage");
}

void WorldPageManager::PeriRepage(ActivePullable&, bool) {
  NotBuilt("WorldPageManager::PeriRepage");
}

void WorldPageManager::PageDimensionsNeedChangingForPullable(ActivePullable&) {
  NotBuilt("WorldPageManager::PageDimensionsNeedChangingForPullable");
}

void WorldPageManager::DragsOccuring(float) {
  NotBuilt("WorldPageManager::DragsOccuring");
}

void WorldPageManager::CompleteDrag(float) {
  NotBuilt("WorldPageManager::CompleteDrag");
}

bool WorldPageManager::AmIVisible(const ActivePullable&) const {
  // The answer is what NotBuilt returns, whichever box is asked about.
  return NotBuilt("WorldPageManager::AmIVisible");
}

void WorldPageManager::SeekToIdol() {
  NotBuilt("WorldPageManager::SeekToIdol");
}

}  // namespace omnira
