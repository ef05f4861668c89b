#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The combo batch in progress: the items that were put together, and what they make.
class CombinedLootDisplay : public Manager<CombinedLootDisplay> {
 public:
  void StartBatch() { NotBuilt("CombinedLootDisplay::StartBatch"); }
};

}  // namespace omnira
