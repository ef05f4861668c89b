#pragma once

#include <string>
#include <vector>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/records/HintedCatch.h"
#include "shell/input/GameState.h"

namespace omnira {

// The main scene with boxes in the water.
class CatchFixture : public GameFixture {
 protected:
  // Comes up as after a cast; all boxes can be tapped when it returns.
  void Show(std::vector<HintedPullable> boxes);

  static ActivePullable& Box(int index) { return *CatchController::Get()->PullablesCaught.at(index); }
  static GameState State();
  // Its items are out when it returns.
  void Break(ActivePullable& box);
  static void CollectAll(ActivePullable& box);
};

}  // namespace omnira
