/*
 * Plays the descent to the cave. DescendToUnderworld ends the running cast through
 * UnderworldAbort, fades out the interface and starts UnderworldShenanigans, which sends camera
 * and hook down on separate tweens. These run on while the routine waits, so its waits must be
 * kept in step with the durations.
 */
#include "cast/launch/FourthReeler.h"
#include "cast/launch/LauncherRig.h"
#include "engine/world/Camera.h"
#include "engine/world/Particles.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"
#include "foundation/WorldOrder.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/CameraController.h"
#include "shell/juice/Shaker.h"
#include "upgrades/dormant/UnderworldController.h"

namespace omnira {
namespace {

// The hook arrives 0.2 seconds before the camera's tween ends; the shake, after 7.95 seconds,
// falls between the two.
constexpr float CameraSeconds = 8, HookSeconds = 7.8f;

// Slowly through the surf, then ever faster; `arrival` is the part of the time after which it is there.
Curve Descent(float arrival) {
  // Pairs of time and progress. The camera's arrival is 7.8 / 8 = 0.975, so its second point lies
  // at 0.195 of 8 seconds and the hook's at 0.2 of 7.8: both 1.56 seconds, which keeps the two in
  // step.
  return {{0, 0}, {0.2f * arrival, 0.006f}, {0.55f * arrival, 0.5f}, {0.9f * arrival, 0.992f}, {arrival, 1}};
}

// The camera keeps the hook in sight.
const Curve DescentHookCurve = Descent(1), DescentCameraCurve = Descent(HookSeconds / CameraSeconds);

}  // namespace

void FourthReeler::DescendToUnderworld() {
  UnderworldAbort();
  InputManager& input = *InputManager::Get();
  for (CanvasGroup* group : {input.BuffbarCanvasGroup.Get(), input.ButtonCanvasGroup.Get(),
                             input.TopCanvasGroup.Get(), input.AlsoTopCanvasGroup.Get()}) {
    Fade(*group, 0);
    // A faded group could still take presses, so that is switched off separately.
    group->CatchesRays = false;
  }
  Start(UnderworldShenanigans());
}

void FourthReeler::UnderworldAbort() {
  EndPrestretch();
  MaybeKillTweens();
  MultiHookedVizes.clear();
  PlayerActivity::TransitionTo(GameState::DescendingToUnderworld);
}

Routine FourthReeler::UnderworldShenanigans() {
  // Held across the waits until the reset after the shake, so the player cannot press during the
  // descent.
  PressBlock block = qzInputModule::Get()->BlockPresses();
  const Vec2 cave = UnderworldController::Get()->Object().Position().Flat();
  SceneObject& camera = Camera::Get()->Object();
  CameraController::Get()->StandAt(camera.LocalPosition());
  CameraController::Get()->GoCustomSize(Helpers::HomeOrthoSize, 0.5f);
  tween::MoveLocalTo(&camera, {cave, Constants::CameraZ}, CameraSeconds).With(DescentCameraCurve);

  LauncherRig& launcher = *LauncherRig::Get();
  SceneObject& hook = launcher.HookActualSprite->Object();
  // Running tweens are finished before the pose is set by hand; otherwise they would go on to
  // overwrite it.
  tween::Complete(&hook);
  tween::Complete(launcher.HookRotatorParent.Get());
  hook.SetLocalRotation(260);
  hook.SetLocalPosition({0.27f, 0.2f});
  launcher.HarpoonTrailParticles->SetActive(true);
  launcher.HarpoonTrailAfterEffects->SetActive(true);
  tween::MoveTo(launcher.HookRotatorParent.Get(), cave + Vec2{1.5f, 5.6f}, HookSeconds)
      .With(DescentHookCurve);

  const Sorting inFront(Layers::World, WorldOrder::AboveWater);
  Particles::Create("SubBubbles", &camera, inFront)
      .Object()
      .SetLocalPosition({0, -Helpers::HomeOrthoSize, 1});
  const Ref<SceneObject> rush = &Particles::Create("DescentParticles", &camera, inFront).Object();
  co_await Seconds{7.95};

  Shaker::Get()->RequestCameraShake(
      {-0.9f, -2.1f}, 0.6f, JuicePriority::VeryImportant,
      {.PunchIt = true, .Vibrato = 30, .Elasticity = 0.8f, .IgnoreShakeSupression = true});
  block.reset();
  co_await Seconds{3};
  rush->Destroy();
}

}  // namespace omnira
