/*
 * Refreshes the panels on each showing, with a panel's place in the list as its id.
 */
#include "upgrades/dormant/SwitchboardGui.h"

namespace omnira {

void SwitchboardGui::ShowYourselfYouCoward() {
  BaseUI::ShowYourselfYouCoward();
  SyncPanels();
}

void SwitchboardGui::SyncPanels() {
  for (int id = 0; const auto& panel : AllPanels) panel->SyncTo(id++);
}

}  // namespace omnira
