#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The perks of a master chest.
class Perkflow final : public Screen<Perkflow, Component> {
 public:
  Callback<> FinishedCallback;

  void ShowYourself() { NotBuilt("Perkflow::ShowYourself"); }
};

}  // namespace omnira
