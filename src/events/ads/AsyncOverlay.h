#pragma once

#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Tells the player to wait while somebody outside is asked.
class AsyncOverlay final : public Screen<AsyncOverlay, Component> {
 public:
  void Appear() { NotBuilt("AsyncOverlay::Appear"); }
  void Disappear() { NotBuilt("AsyncOverlay::Disappear"); }
};

}  // namespace omnira
