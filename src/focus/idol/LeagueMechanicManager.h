#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class LeagueMechanic : int { Focus = 0 };

// What the player's league adds to the game: the idol with its focuses.
class LeagueMechanicManager : public Manager<LeagueMechanicManager> {
 public:
  // None before the first Omnira reset.
  static std::vector<LeagueMechanic> GetActiveMechanics();
  // As an island level.
  static constexpr int GetFocusesStartAppearingAtLevel() { return 10; }

  void SyncToActiveLeages() { NotBuilt("LeagueMechanicManager::SyncToActiveLeages"); }
  // Registers the buffs of the focuses in the idol again.
  void ForceRefreshFocusBuffs() { NotBuilt("LeagueMechanicManager::ForceRefreshFocusBuffs"); }
};

}  // namespace omnira
