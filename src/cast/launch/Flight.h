#pragma once

#include "foundation/Prelude.h"

namespace omnira {

enum class ClinkAccuracy : int;

// How the hook moves in one cast, from its release until it is home again.
struct Flight {
  float Speed = 0;                   // metres a second
  float YToMeterRatio = 1;           // metres for a unit of the depth meter
  float InitialSpeedMultiplier = 1;  // of the release, and of a catch; sinks back to 1
  float BoosterSpeedMultiplier = 1;  // sinks back faster
  double DistanceBefore = 0;         // that all hooks had travelled
  float LastDistanceDelta = 0;       // metres in the last frame
  int Frames = 0;

  bool CatchAttempted = false;  // by a press since the last frame
  bool HasCaught = false;       // something, if only a recharge
  float Lockout = 0;            // seconds until the next press counts

  // Rates speed and start; a hook that flies far takes its time.
  static Flight For(ClinkAccuracy accuracy, float launcherDistance);

  void Pass(float seconds);
  // So far it moves on the depth meter.
  float StepIn(float seconds) const;
};

}  // namespace omnira
