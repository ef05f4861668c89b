#pragma once

#include <string>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

class IslandFurnitureDisplay;
struct BuildingTemplate;
struct FurnitureStatus;
struct OwedGain;

// The furniture that stands in the treehouse, and what it does when its time has come. A piece is known by
// the id of its first level.
class TreehouseManager final : public Manager<TreehouseManager> {
 public:
  // The behaviour of pieces that add a share to all gold that is banked.
  static constexpr const char* GoldGatherer = "GoldGatherer";

  // All below its object, also in parts of the house that aren't built.
  std::vector<Ref<IslandFurnitureDisplay>> IFDs;

  void InitYourself();
  // None for a piece that has no place on the island.
  IslandFurnitureDisplay* DisplayOf(int furnitureBaseId) const;

  // Both are silent for time that passed while the player was away.
  void ProcessBuildTimerCompletion(int slotKey, FurnitureStatus& status, bool shouldBeSilent);
  void ProcessActiveTimeCompletion(int slotKey, FurnitureStatus& status, bool shouldBeSilent);
  // From now on it waits to be claimed.
  void ProcessFurnitureBuildComplete(int slotIndex, FurnitureStatus& status);
  static void RefreshActiveTime(int furnitureBaseId, FurnitureStatus& status);
  // For what would have been picked up for the player, had the game not ended.
  void DropAgain(const OwedGain& made) const;

  static void ThrowParty(int seconds);
  // A dozen bubbles of the player's pets, one after the other.
  Routine BubbleThingy(Vec3 sourcePos);

 private:
  void DoInitialSync();
  void TreehouseManager_GoldBanked(double amount);
  void ProcessActiveTimeProc(int furnitureBaseId, bool proccedDuringAway);
  // None for a piece that can't drop anything now.
  IslandFurnitureDisplay* ActingDisplayOf(int furnitureBaseId) const;
  // Whether and how often a piece acts is up to its first level, what it does to its present one.
  static void ReallyProcessFurnitureProc(IslandFurnitureDisplay& buildingViz, const BuildingTemplate& uabt,
                                         bool proccedDuringAway);

  std::vector<Ref<IslandFurnitureDisplay>> gatherers_;
};

}  // namespace omnira
