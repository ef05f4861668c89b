/*
 * Runs one coroutine at a time that drives the time scale along a curve.
 */
#include "shell/juice/Fricter.h"

#include "engine/scene/Time.h"

namespace omnira {

void Fricter::RequestFriction(const Curve& frictionCurve, float time, JuicePriority priority, float delay) {
  if (friction_.Running() && priority <= priority_) return;
  friction_.Stop();
  priority_ = priority;
  friction_ = Start(SlowDown(frictionCurve, time, delay));
}

// The curve is taken by value, as the coroutine lives on after the caller's argument may be gone.
Routine Fricter::SlowDown(Curve frictionCurve, float time, float delay) {
  // A full stop lasts one frame.
  constexpr float Standstill = 0.00001f;
  if (delay > 0) co_await Seconds{delay};
  const TimeHold friction = Time::Hold(1);
  // Counted in real time, which the slowdown itself doesn't stretch. A time of 0 skips the loop,
  // and so the division.
  for (float passed = 0; passed < time; passed += Time::RealDelta()) {
    *friction = frictionCurve.At(passed / time);
    co_await NextFrame{};
    if (*friction < Standstill) break;
  }
}

}  // namespace omnira
