#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "focus/records/ForgeOperation.h"
#include "focus/records/IdolSlotKey.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class LeagueMechanic : int { Focus = 0 };

// What the player's league adds to the game: the idol with its focuses. It knows the island levels at which
// they open, and makes buffs of what lies in the sockets.
class LeagueMechanicManager : public Manager<LeagueMechanicManager> {
 public:
  // None before the first Omnira reset.
  static std::vector<LeagueMechanic> GetActiveMechanics();
  static bool IsMechanicActive(LeagueMechanic mechanic);

  // Island levels.
  static constexpr int GetHeartSlotUnlockIdolLevel() { return SocketOf(IdolSlotKey::Heart).UnlockLevel; }
  static constexpr int GetRightActionSlotUnlockIdolLevel() {
    return SocketOf(IdolSlotKey::SecondAction).UnlockLevel;
  }
  static constexpr int GetSoulSlotUnlockIdolLevel() { return SocketOf(IdolSlotKey::Soul).UnlockLevel; }
  static constexpr int GetFocusesStartAppearingAtLevel() { return 10; }
  static int GetLevelForForgeOp(ForgeOperation op);
  // Play never asks for these.
  static constexpr int GetLeftActionSlotUnlockIdolLevel() {
    return SocketOf(IdolSlotKey::FirstAction).UnlockLevel;
  }
  static constexpr int GetMindSlotUnlockIdolLevel() { return SocketOf(IdolSlotKey::Mind).UnlockLevel; }
  static constexpr int GetBlessingUnlockLevel() { return 10; }

  // Puts the idol's page into the world, or takes it away.
  void SyncToActiveLeages();
  void NotifyIslandLevelUp(int level);

  // Makes the buffs of the focuses in the idol anew, and answers what their quality multiplies items by.
  double ForceRefreshFocusBuffs();
  void RegisterIdolBuff(std::string_view slotName, const RolledFocusMod& mod, int indexWithinSlot);
};

}  // namespace omnira
