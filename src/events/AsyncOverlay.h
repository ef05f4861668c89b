#pragma once

#include "engine/scene/Component.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Tells the player to wait while somebody outside is asked.
class AsyncOverlay : public Component {
 public:
  void Appear() { NotBuilt("AsyncOverlay::Appear"); }
  void Disappear() { NotBuilt("AsyncOverlay::Disappear"); }
};

}  // namespace omnira
