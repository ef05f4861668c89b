#pragma once

#include "shell/screens/Screen.h"
#include "upgrades/dormant/SUFPanel.h"

namespace omnira {

// The underworld's engineering board: strange, unusual and future points are spread over nine rows. It is
// empty whenever it opens, and nothing goes by it yet.
class SUFGui final : public Screen<SUFGui> {
 public:
  Widgets<SUFPanel> SUFPanels{this, "SUFPanel"};

  void ShowYourselfYouCoward();
  void SyncPanels();
  void UpdateAvailableCount();
  void NotifyPurchase();

 private:
  Widget<Label> AvailableStrangeText{this, "AvailableStrangeText"};
  Widget<Label> AvailableFutureText{this, "AvailableFutureText"};
  Widget<Label> AvailableUnusualText{this, "AvailableUnusualText"};
};

}  // namespace omnira
