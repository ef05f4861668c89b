/*
 * Keeps the running tween and its rest scale in a component on the pulsing object, where the
 * static Stop and IsOn can find them.
 */
#include "shell/juice/Pulse.h"

namespace omnira {
namespace {

struct Pulsing final : Component {
  Tween Beat;
  float Rest = 1;
};

}  // namespace

void Pulse::Start(SceneObject& object) const {
  Pulsing* found = object.Find<Pulsing>();
  Pulsing& pulsing = found ? *found : object.Add<Pulsing>();
  // Ends the earlier pulse, so two never pull at the same scale.
  pulsing.Beat.Kill();
  pulsing.Rest = Rest;
  pulsing.Beat = tween::ScaleTo(&object, Peak, Seconds)
                     .With(Easing)
                     .Delay(DelaySeconds)
                     .Loop(ForEver, LoopKind::BackAndForth)
                     .RealTime()
                     .OnStart({&object, [&object, rest = Rest] { object.SetLocalScale(rest); }});
}

void Pulse::Stop(SceneObject& object) {
  if (!IsOn(object)) return;
  Pulsing& pulsing = object.Get<Pulsing>();
  pulsing.Beat.Kill();
  object.SetLocalScale(pulsing.Rest);
}

bool Pulse::IsOn(const SceneObject& object) {
  const Pulsing* pulsing = object.Find<Pulsing>();
  return pulsing && pulsing->Beat.Running();
}

}  // namespace omnira
