#pragma once

#include "cast/records/ClinkAccuracy.h"
#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace omnira {

// How hook and ghost fly after a release of one accuracy.
struct AccuracyInfo {
  Curve HookCurve, GhostCurve;
  float TimeModifier, DistanceModifier;
};

// The better the release, the sooner and the deeper the hook comes up with its ghost. There is nothing for a
// miss.
struct ThirdReelerInfo {
  static const AccuracyInfo& Of(ClinkAccuracy accuracy);
  static float GetTimeMod(ClinkAccuracy accuracy) { return Of(accuracy).TimeModifier; }
  static float GetDistanceMod(ClinkAccuracy accuracy) { return Of(accuracy).DistanceModifier; }
  static const Curve& GetGhostCurve(ClinkAccuracy accuracy) { return Of(accuracy).GhostCurve; }
  static const Curve& GetHookCurve(ClinkAccuracy accuracy) { return Of(accuracy).HookCurve; }
};

}  // namespace omnira
