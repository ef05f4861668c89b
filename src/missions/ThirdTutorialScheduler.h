#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// Leads a new player through the first casts, one lesson at a time.
class ThirdTutorialScheduler : public Manager<ThirdTutorialScheduler> {
 public:
  bool DebugForceNoTutorials = false;

  // Whether the lessons are over: who has ascended knows the game.
  bool KillTutorials() const;
  // Nobody needs a reminder of a golden map that is there.
  void JustGeneratedGoldenHook() { NotBuilt("ThirdTutorialScheduler::JustGeneratedGoldenHook"); }
};

}  // namespace omnira
