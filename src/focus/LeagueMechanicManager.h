#pragma once

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// What the player's league adds to the game: the idol with its focuses.
class LeagueMechanicManager : public Manager<LeagueMechanicManager> {
 public:
  void SyncToActiveLeages() { NotBuilt("LeagueMechanicManager::SyncToActiveLeages"); }
  // Registers the buffs of the focuses in the idol again.
  void ForceRefreshFocusBuffs() { NotBuilt("LeagueMechanicManager::ForceRefreshFocusBuffs"); }
};

}  // namespace omnira
