#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The game's clock: it moves on everything that takes time, in play and in absence alike.
class TimedEventController : public Manager<TimedEventController> {
 public:
  void HardRecalculatePassiveRate() { NotBuilt("TimedEventController::HardRecalculatePassiveRate"); }
};

}  // namespace omnira
