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

  void OnStep() override;

 private:
  void TellOfUnreadableSaves();
  void WelcomeNewPlayer();
};

}  // namespace omnira
