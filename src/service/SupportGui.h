#pragma once

#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The hidden screen that helps players whose progress is lost.
class SupportGui final : public Screen<SupportGui, Component> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("SupportGui::ShowYourselfYouCoward"); }
};

}  // namespace omnira
