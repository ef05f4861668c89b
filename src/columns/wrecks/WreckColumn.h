#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

struct ColumnOccupant;
struct TreasureMap;
struct WaiterDefinition;

// What a hook can meet on its way down: wrecks, and nodes that help. The main column grows and ages with
// every cast; that of a treasure map holds what the map holds.
class WreckColumn final : public Component {
 public:
  bool IsMainColumn = false;
  std::shared_ptr<TreasureMap> ParentMap;
  std::vector<std::shared_ptr<ColumnOccupant>> LiveOccupants;

  void GenerateFromMap(std::shared_ptr<TreasureMap> map);
  // Before a cast: the launcher may have outgrown the column. Depths are metres.
  void DoWreckpurge(float targetMin);
  // For a cast to `myTarget`, between the other two.
  void DoCastGenerations(int myTarget, float targetMin, float targetMax);
  void UpdateMilestones();
  void UpdateStattacos();
  void IdentifyAll();
  // The first one, or none.
  std::shared_ptr<ColumnOccupant> GetMilestoneOccupant() const;

  // A wreck as the column might have it at the launcher's reach. It joins no column, and play never calls
  // this.
  static std::shared_ptr<ColumnOccupant> GenerateSimulatorOccupant();
  // What a sonar found is the player's from now on, also through a restart, until it is caught or too old. It
  // can be caught once it has found its place.
  static std::shared_ptr<ColumnOccupant> GenerateFromWaiter(const WaiterDefinition& waiter);
  void Receive(std::shared_ptr<ColumnOccupant> sonarBox, float depth);
  // Also from the map that the cast goes by, if any.
  void RemoveWreckFromColumn(const std::shared_ptr<ColumnOccupant>& node, TreasureMap* consumedMap);

  void OnStep() override;

 private:
  void DecayExisting(bool isPurge);
  void Clear();
  // Nothing within so many metres.
  bool IsFree(int depth, int clearance) const;

  bool GenerateLesson(int myTarget);
  void FillBand(float from, float to, int nodes, float spacing);
  void GenerateSpecials();
  // In parts of what the launcher reaches; deeper if it is crowded there.
  void AddSpecial(void (ColumnOccupant::*init)(int depth), float from, float to);
  void ReallyGenerateGoldShop(int forcedDepth = 0);
  bool ShouldSpawnGoldShop() const;
  bool ShouldSpawnJingles() const;
};

}  // namespace omnira
