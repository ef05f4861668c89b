#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// A long row of pictures that slides sideways, and jumps back where it repeats itself.
class BatchingScrollingBackground final : public Component {
 public:
  float AdvanceSpeed = 0, CurrentAdvancement = 0, AdvancementReset = 0;

  void OnStep() override;
};

}  // namespace omnira
