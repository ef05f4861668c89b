/*
 * Shows farewells on a copy of a widget, so the original is left alone, and destroys what was made
 * when its time or tween ends.
 */
#include "shell/juice/Ephemerals.h"

#include "engine/scene/CopyLooks.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/world/Particles.h"

namespace omnira {

namespace {

// Has no data; it only gives DestroyAfter a component to hang its timer on.
struct Lifespan final : Component {};

}  // namespace

void DestroyAfter(SceneObject& object, double seconds) {
  object.Add<Lifespan>().AfterEvenIfHidden(seconds, [&object] { object.Destroy(); });
}

SceneObject& CopyInPlace(const SceneObject& original, SceneObject& parent) {
  SceneObject& copy = CopyLooks(original, &parent);
  copy.SetPosition(original.Position());
  if (auto* group = copy.Find<CanvasGroup>()) group->CatchesRays = false;
  return copy;
}

void SendOffClaimed(const SceneObject& claimed, SceneObject& parent, SendOffTimes times) {
  SceneObject& copy = CopyInPlace(claimed, parent);
  Particles::Create("CheevoClaimParticles", &copy);
  tween::PunchScale(&copy, {0.2f, 0.2f, 0.2f}, times.Punch);
  tween::FadeTo(&copy.Get<CanvasGroup>(), 0, times.Fade).Delay(times.FadeDelay);
  // The rise ends the copy: a FadeDelay of 0.5 and a Fade of 0.5 are seen in full only if Rise is
  // at least 1.
  tween::MoveTo(&copy, copy.Position() + Vec3{0, 1}, times.Rise).OnEnd({&copy, &SceneObject::Destroy});
}

}  // namespace omnira
