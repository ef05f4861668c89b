#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The track of power charges, or of the charges of the map on top of the stack.
class OverchargeController : public Manager<OverchargeController> {
 public:
  void SyncUp(bool /*animate*/) { NotBuilt("OverchargeController::SyncUp"); }
};

}  // namespace omnira
