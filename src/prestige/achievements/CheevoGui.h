#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The list of achievements.
class CheevoGui final : public Screen<CheevoGui, Component> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("CheevoGui::ShowYourselfYouCoward"); }
};

}  // namespace omnira
