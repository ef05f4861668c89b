/*
 * Hands out idle project cards, oldest first, and makes one when none is left.
 */
#include "upgrades/projects/MasterPool.h"

#include "engine/ui/Layouts.h"
#include "upgrades/projects/ProjectOptionDisplay.h"

namespace omnira {

ProjectOptionDisplay& MasterPool::GetProjectOptionDisplay() {
  if (idle_.empty()) return Layouts::Make<ProjectOptionDisplay>(&Object());
  ProjectOptionDisplay& card = *idle_.front();
  idle_.pop_front();
  card.Object().SetActive(true);
  return card;
}

// Return a card only once, or two callers could be given the same one.
void MasterPool::ReturnProjectOptionDisplay(ProjectOptionDisplay& ret) {
  ret.Object().SetParent(&Object());
  ret.DoReset();
  ret.Object().SetActive(false);
  idle_.push_back(&ret);
}

}  // namespace omnira
