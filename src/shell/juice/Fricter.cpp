#include "shell/juice/Fricter.h"

#include "engine/scene/Time.h"

namespace omnira {

void Fricter::RequestFriction(const Curve& frictionCurve, float time, JuicePriority priority, float delay) {
  if (friction_.Running() && priority <= priority_) return;
  friction_.Stop();
  priority_ = priority;
  friction_ = Start(SlowDown(frictionCurve, time, delay));
}

Routine Fricter::SlowDown(Curve frictionCurve, float time, float delay) {
  // A full stop lasts one frame.
  constexpr float Standstill = 0.00001f;
  if (delay > 0) co_await Seconds{delay};
  for (float passed = 0; passed < time; passed += Time::RealDelta()) {
    Time::SetScale(frictionCurve.At(passed / time));
    co_await NextFrame{};
    if (Time::Scale() < Standstill) break;
  }
  Time::SetScale(1);
}

void Fricter::CancelFriction() {
  friction_.Stop();
  Time::SetScale(1);
}

}  // namespace omnira
