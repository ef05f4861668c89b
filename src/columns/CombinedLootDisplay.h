#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The combo batch in progress: the items that were put together, and what they make.
class CombinedLootDisplay : public Manager<CombinedLootDisplay> {
 public:
  bool InBatch = false;

  void StartBatch() { NotBuilt("CombinedLootDisplay::StartBatch"); }
  // Pays for what was put together. Unless forced, a lesson may still hold it back.
  void DoBatchFinish(bool /*force*/) { NotBuilt("CombinedLootDisplay::DoBatchFinish"); }
};

}  // namespace omnira
