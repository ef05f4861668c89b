#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The launcher shop: ranks and cards for gold.
class SimpleShop final : public Screen<SimpleShop> {
 public:
  void ShowYourselfYouCoward() { NotBuilt("SimpleShop::ShowYourselfYouCoward"); }
  void DoClose() { NotBuilt("SimpleShop::DoClose"); }
};

}  // namespace omnira
