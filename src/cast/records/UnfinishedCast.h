#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

struct Buff;
struct ColumnOccupant;
struct TreasureMap;
struct WaiterDefinition;

enum class CastStage : int {
  FlyingOut = 0,   // with nothing hooked it was never thrown
  ComingHome = 1,  // with nothing hooked it is a miss
  Home = 2         // bonuses that count in casts have yet to run down
};

// The cast that isn't over yet. A game that ends before it is goes on from here at the next start.
struct UnfinishedCast {
  CastStage Stage = CastStage::FlyingOut;
  std::vector<std::shared_ptr<ColumnOccupant>> Hooked;

  // What the throw has taken or changed, for a hook that has neither caught anything nor turned.
  int PowerChargesBefore = 0, PowerChargesAfter = 0;
  bool IsByMap = false;
  std::shared_ptr<TreasureMap> UsedUpMap;  // this was its last charge
  std::vector<std::shared_ptr<WaiterDefinition>> WaitersBefore;
  std::vector<std::shared_ptr<ColumnOccupant>> SonarBoxesBefore;
  OrderedMap<std::string, int> CountersBefore;                 // of those that changed
  OrderedMap<std::string, std::shared_ptr<Buff>> BuffsBefore;  // the same; nameless: it came with the throw

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Stage", self.Stage);
    visit("Hooked", self.Hooked);
    visit("PowerChargesBefore", self.PowerChargesBefore);
    visit("PowerChargesAfter", self.PowerChargesAfter);
    visit("IsByMap", self.IsByMap);
    visit("UsedUpMap", self.UsedUpMap);
    visit("WaitersBefore", self.WaitersBefore);
    visit("SonarBoxesBefore", self.SonarBoxesBefore);
    visit("CountersBefore", self.CountersBefore);
    visit("BuffsBefore", self.BuffsBefore);
  }
};

}  // namespace omnira
