#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "shell/widgets/NeoRanktrack.h"

namespace omnira {

// The charges that casts take, and the row of pips that shows them. While a treasure map lies on top, the
// pips are the map's.
class OverchargeController : public Manager<OverchargeController> {
 public:
  static constexpr int MostCharges = 5;
  Widget<NeoRanktrack> OverchargeTrack{this, "OverchargeTrack"};

  void OnFirstRun() override;

  bool HasChargeReady() const;
  // For a cast that uses no map. Some are free. Answers whether it was the last one of a beginner, for whom
  // all are there again.
  bool ConsumeCharge();
  // Fills the row. Who has more than that keeps it.
  void Recharge();
  void SyncUp(bool animate);

 private:
  void OnSimpleStringEvent(std::string_view event);
};

}  // namespace omnira
