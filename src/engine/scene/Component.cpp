/*
 * Passes a component's routines and delayed calls to the shared RoutineRunner, and follows its
 * object's activity to time the activation hooks and the first run.
 */
#include "engine/scene/Component.h"

#include "engine/routine/RoutineRunner.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Component::SetEnabled(bool enabled) {
  enabled_ = enabled;
  ArrangeFirstRun();
}

bool Component::ActiveAndEnabled() const {
  return enabled_ && object_->Active();
}

RoutineHandle Component::Start(Routine routine) {
  return RoutineRunner::Get().Start(*this, std::move(routine));
}

void Component::StopRoutines() {
  RoutineRunner::Get().StopAll(*this);
}

void Component::AfterEvenIfHidden(double seconds, std::function<void()> call) {
  RoutineRunner::Get().After(*this, {.Seconds = seconds}, std::move(call));
}

void Component::AfterRealEvenIfHidden(double seconds, std::function<void()> call) {
  RoutineRunner::Get().After(*this, {.RealSeconds = seconds}, std::move(call));
}

// With 2 frames, asked for in frame 10, the count falls to 1 in frame 11 and the call runs in
// frame 12.
void Component::AfterFramesEvenIfHidden(int frames, std::function<void()> call) {
  RoutineRunner::Get().After(*this, {.Frames = frames}, std::move(call));
}

void Component::FollowActivity() {
  const bool active = object_->Active();
  if (!created_ || active == toldActive_ || Scene::Current().StartingUp()) return;
  // Noted before the hook, so that a change of activity made inside it is seen as new.
  toldActive_ = active;
  RunGuarded(this, [&] { active ? OnActivated() : OnDeactivated(); });
  ArrangeFirstRun();
}

void Component::ArrangeFirstRun() {
  // Being enabled isn't enough: the activity must have been noted too. Arranged keeps it from
  // being queued twice.
  if (firstRun_ != FirstRun::Due || !toldActive_ || !ActiveAndEnabled()) return;
  firstRun_ = FirstRun::Arranged;
  Scene::Current().ArrangeFirstRun(*this);
}

}  // namespace engine
