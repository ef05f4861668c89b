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
  // The first casts are saved each time one is released, so that none of them is played twice.
  void MaybeSaveAtomicTutorial();

 private:
  void TellOfUnreadableSaves();
  void WelcomeNewPlayer();
};

}  // namespace omnira
