#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

struct FurnitureStatus;

// The furniture that stands in the treehouse, and what it does.
class TreehouseManager : public Manager<TreehouseManager> {
 public:
  void InitYourself() { NotBuilt("TreehouseManager::InitYourself"); }
  static void ThrowParty(int /*seconds*/) { NotBuilt("TreehouseManager::ThrowParty"); }
  // Both are silent for time that passed while the player was away.
  void ProcessBuildTimerCompletion(int /*slot*/, FurnitureStatus& /*status*/, bool /*shouldBeSilent*/) {
    NotBuilt("TreehouseManager::ProcessBuildTimerCompletion");
  }
  void ProcessActiveTimeCompletion(int /*slot*/, FurnitureStatus& /*status*/, bool /*shouldBeSilent*/) {
    NotBuilt("TreehouseManager::ProcessActiveTimeCompletion");
  }
};

}  // namespace omnira
