#pragma once

#include "engine/scene/Manager.h"
#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"
#include "shell/juice/JuicePriority.h"

namespace omnira {

// Slows the game down for a moment.
class Fricter final : public Manager<Fricter> {
 public:
  static inline const Curve BasicRampCurve{{0, 0.3f}, {1, 1}};
  static inline const Curve StrongRampCurve{{0, 0.05f}, {0.5f, 0.05f}, {1, 1}};

  // The time scale follows the curve for so many real seconds. Refused unless it is more important than the
  // one under way.
  void RequestFriction(const Curve& frictionCurve, float time,
                       JuicePriority priority = JuicePriority::Important, float delay = 0);

  void CancelFriction() { friction_.Stop(); }  // never in play

 private:
  Routine SlowDown(Curve frictionCurve, float time, float delay);

  RoutineHandle friction_;
  JuicePriority priority_ = JuicePriority::Important;
};

}  // namespace omnira
