#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Begins the game where the player left it, and leads a new player to the first cast.
class GameCoordinator : public Manager<GameCoordinator> {
 public:
  bool IsDebugMode = false;  // the statistics show more

  // Shows the boxes that were still to be opened, or home.
  void DoStateLoad();
  void DoVeryFirstLoad();
  void LeadPlayerToFirstCast();
  // Each of the first casts is saved as it is released: who leaves in the middle of one begins it again.
  void MaybeSaveAtomicTutorial();

  // What wants to be seen unasked waits until the player has a moment for it, and comes one after the other.
  void OnStep() override;

 private:
  // Whether there was anything to tell.
  bool TellOfUnreadableSaves();
  bool TellOfDisk();
  void WelcomeNewPlayer();

  double busyUntil_ = 0;
};

}  // namespace omnira
