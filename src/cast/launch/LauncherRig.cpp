/*
 * Moves the launcher's barrel, spring and hook through drawing, firing and the return to rest. The
 * pose while drawing follows from the angle alone, and LetDown undoes it without a shot. Fire
 * reads the direction from the hook's current rotation and then runs two tweens, one for the path
 * and one for the end. Both that end and TakeHookBack reset the hook through
 * LifecycleFireEffectsFinish.
 */
#include "cast/launch/LauncherRig.h"

#include <algorithm>
#include <cmath>

#include "foundation/Transforms.h"

namespace omnira {

namespace {

// Of the hook and the spring, with the spring at rest and drawn.
constexpr float HookXAtRest = 0.06f, HookXDrawn = -0.24f;
constexpr float SpringLengthAtRest = 0.82f, SpringLengthDrawn = 0.3f;

Vec3 SpringScale(float length) {
  return {0.3f, length, 1};
}

// A smooth bend from `from` to `to`.
struct Bend {
  Vec2 From, Leave, Arrive, To;

  Vec2 At(float progress) const {
    // The four weights add up to 1, at the middle 0.125, 0.375, 0.375 and 0.125. The path starts
    // exactly at From and ends at To; the other two points only pull it their way.
    const float rest = 1 - progress;
    return From * (rest * rest * rest) + Leave * (3 * rest * rest * progress) +
           Arrive * (3 * rest * progress * progress) + To * (progress * progress * progress);
  }
};

}  // namespace

void LauncherRig::DrawUpTo(float degrees) {
  HookRotatorParent->SetLocalRotation(degrees);
  HarpoonBarrel->Object().SetLocalRotation(degrees);
  // Hook and spring are fully drawn at 65 degrees, though the barrel can turn further. At 32.5 the
  // hook is at -0.09 and the spring at 0.56.
  const float drawn = std::clamp(degrees / 65, 0.f, 1.f);
  SetLocalX(HookActualSprite->Object(), Lerp(HookXAtRest, HookXDrawn, drawn));
  SpringSprite->Object().SetLocalScale(SpringScale(Lerp(SpringLengthAtRest, SpringLengthDrawn, drawn)));
}

void LauncherRig::LetDown() {
  constexpr float Seconds = 0.05f;
  tween::TurnTo(HookRotatorParent.Get(), 0, Seconds);
  tween::TurnTo(&HarpoonBarrel->Object(), 0, Seconds);
  tween::MoveLocalXTo(&HookActualSprite->Object(), HookXAtRest, Seconds);
  tween::ScaleTo(&SpringSprite->Object(), SpringScale(SpringLengthAtRest), Seconds);
  ShowTrails(false);
}

Vec3 LauncherRig::Ahead(float distance) const {
  const float angle = HookRotatorParent->LocalRotation() / DegreesPerRadian;
  return HookRotatorParent->Position() + Vec3(std::cos(angle), std::sin(angle)) * distance;
}

void LauncherRig::Fire() {
  constexpr float Reach = 36, BendLength = 10, SecondsInSight = 0.9f, SecondsUntilGone = 1.6f;
  SpringSprite->Object().SetLocalScale(SpringScale(SpringLengthAtRest));
  tween::TurnTo(&HarpoonBarrel->Object(), 0, 0.5f);
  ShowTrails(true);

  // The hook must still have its drawn angle here, as Ahead aims by it.
  const Vec2 from = HookRotatorParent->Position().Flat(), to = Ahead(Reach).Flat();
  const Bend bend{from, to - Vec2{BendLength, 0}, to + Vec2{BendLength, 0}, to};
  SceneObject* hook = HookRotatorParent.Get();
  // Captures by value, since it runs long after Fire has returned.
  const auto fly = [hook, bend](float progress) {
    // Looks a hundredth ahead on the bend, so that the hook points where it is going.
    const Vec2 way = bend.At(progress + 0.01f) - bend.At(progress);
    hook->SetPosition(Vec3(bend.At(progress), hook->Position().Z));
    hook->SetLocalRotation(std::atan2(way.Y, way.X) * DegreesPerRadian);
  };
  flight_ = tween::ValueTo(hook, [] { return 0.f; }, fly, 1, SecondsInSight);
  landing_ = tween::Wait(this, SecondsUntilGone).OnEnd({this, &LauncherRig::FireEffectsFinish});
}

void LauncherRig::FireEffectsFinish() {
  HookActualSprite->SetAlpha(0);
  LifecycleFireEffectsFinish();
}

void LauncherRig::TakeHookBack() {
  // Otherwise the pending end of the shot would hide the hook again after it is back.
  landing_.Kill();
  LifecycleFireEffectsFinish();
  SetLocalX(HookActualSprite->Object(), HookXAtRest);
  tween::FadeTo(HookActualSprite.Get(), 1, 0.1f);
}

void LauncherRig::LifecycleFireEffectsFinish() {
  // A running flight would overwrite the position reset below.
  flight_.Kill();
  ShowTrails(false);
  HookRotatorParent->SetLocalPosition({});
  HookRotatorParent->SetLocalRotation(0);
}

void LauncherRig::ShowTrails(bool visible) {
  HarpoonTrailParticles->SetActive(visible);
  HarpoonTrailAfterEffects->SetActive(visible);
}

}  // namespace omnira
