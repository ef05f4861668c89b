#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

class RaraSlot;

// One visit of the ticket merchant.
class RaraGui final : public Screen<RaraGui, Component> {
 public:
  int timesRerolled = 0;

  void ShowYourselfYouCoward() { NotBuilt("RaraGui::ShowYourselfYouCoward"); }
  void CloseRequest() { NotBuilt("RaraGui::CloseRequest"); }
  void ReceiveTicketBoostHint(RaraSlot&, float) { NotBuilt("RaraGui::ReceiveTicketBoostHint"); }
};

}  // namespace omnira
