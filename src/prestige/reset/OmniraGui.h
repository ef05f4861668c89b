#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

// The Omnira reset.
class OmniraGui final : public Screen<OmniraGui, Component> {
 public:
  void DoPrestige() { NotBuilt("OmniraGui::DoPrestige"); }
};

}  // namespace omnira
