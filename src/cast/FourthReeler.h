#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "cast/ClinkAccuracy.h"
#include "cast/RoboCastOptions.h"
#include "columns/ColumnOccupantVisualisation.h"
#include "columns/UniversalDistanceIndicator.h"
#include "engine/scene/Manager.h"
#include "engine/ui/Widget.h"
#include "focus/TreasureMap.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class FourthReelerPhase : int {
  Idle = 0,
  Prestretch = 1,  // the button is held
  Outkast = 2,     // the hook flies out
  ReturningEmptyHanded = 3,
  ReturningFullHanded = 4
};

// One cast from the press of the button until the hook is home again.
class FourthReeler final : public Manager<FourthReeler> {
 public:
  // Casts go off by themselves: the release of the button means nothing.
  bool DoInstaCast = false;

  FourthReelerPhase CurrentPhase = FourthReelerPhase::Idle;
  float CurrentYValue = 0;                             // of the line, on the depth meter
  int MeterDistanceTarget = 200;                       // where the hook turns back, in metres
  float HookPositionWithinMeterBeforeShenanigans = 0;  // the hook's depth in metres
  std::shared_ptr<TreasureMap> ConsumedMap;            // what this cast goes by, if any
  std::vector<Ref<ColumnOccupantVisualisation>> MultiHookedVizes;

  Widget<UniversalDistanceIndicator> DistanceDI{this, "DistanceDI"};

  void RequestPrestetch();
  // Rates the release. False if no flight begins.
  bool RequestExpandOut(std::optional<RoboCastOptions> robo = {});
  // A press while the hook flies out, and one while it comes home with nothing.
  void NotifyCatchAttempt();
  void NotifySecondChanceCatchAttempt();
  void CancelMissLockout();
  // Those that move and zoom the camera.
  void MaybeKillTweens();
};

}  // namespace omnira
