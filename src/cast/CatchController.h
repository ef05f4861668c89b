#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActivePullable;
struct HintedCatch;

// Shows what a cast brought home, box by box, until the last one is open.
class CatchController : public Manager<CatchController> {
 public:
  std::vector<Ref<ActivePullable>> PullablesCaught;

  void ShowCatch(std::vector<Ref<ActivePullable>> /*boxes*/) { NotBuilt("CatchController::ShowCatch"); }
  // Shows the boxes of an earlier game again.
  void LoadToDormantCatch(const HintedCatch& /*pendingCatch*/) {
    NotBuilt("CatchController::LoadToDormantCatch");
  }
};

}  // namespace omnira
