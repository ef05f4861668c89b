#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Plays by itself, for whoever tests the game.
class RobotController : public Manager<RobotController> {
 public:
  void NotifyCastComplete() { NotBuilt("RobotController::NotifyCastComplete"); }
};

}  // namespace omnira
