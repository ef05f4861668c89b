#pragma once

#include <functional>

#include "engine/routine/Routine.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// How a counter or a machine throbs while tickets arrive in it: it jumps up with each pulse and shrinks back.
struct Throb {
  float StartDelay = 0;
  int Pulses = 0;
  float Interval = 0;      // seconds between two
  bool CatchesUp = false;  // several may fall into one frame
  float ScaleBase = 1;
  float ShrinkSpeed = 0;  // a second
  float ScaleAmount = 1;  // times the base
  bool Swells = true;
  std::function<void(int pulsesDone)> OnPulse;
  std::function<void()> OnEnd;
};

Routine ArrivalBoost(Ref<SceneObject> target, Throb throb);

}  // namespace omnira
