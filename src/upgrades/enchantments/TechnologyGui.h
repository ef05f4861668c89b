#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The list of enchantments.
class TechnologyGui final : public Screen<TechnologyGui> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("TechnologyGui::ShowYourselfYouCoward"); }
};

}  // namespace omnira
