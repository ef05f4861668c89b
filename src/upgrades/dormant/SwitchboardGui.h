#pragma once

#include "shell/screens/Screen.h"
#include "upgrades/dormant/SwitchboardPanel.h"

namespace omnira {

// The underworld's board of preferences. The save keeps them, and nothing goes by them yet.
class SwitchboardGui final : public Screen<SwitchboardGui> {
 public:
  // For the first choices; the others have no place on the board.
  Widgets<SwitchboardPanel> AllPanels{this, "SwitchboardPanel"};

  void ShowYourselfYouCoward();
  void SyncPanels();
};

}  // namespace omnira
