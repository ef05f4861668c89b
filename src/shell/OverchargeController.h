#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// The charges that casts take, and the row of pips that shows them. While a treasure map lies on top, the
// pips are the map's.
class OverchargeController : public Manager<OverchargeController> {
 public:
  static constexpr int MostCharges = 5;

  void OnFirstRun() override;

  bool HasChargeReady() const;
  // For a cast that uses no map. Sometimes it is free.
  void ConsumeCharge();
  void SyncUp(bool animate);
};

}  // namespace omnira
