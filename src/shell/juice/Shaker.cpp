/*
 * Shakes the camera by tweening one of the two nested parents that it hangs from, and copies that
 * movement onto the matching parent of the screens. A request of lower priority than the one under
 * way is refused, an equal or higher one is taken.
 */
#include "shell/juice/Shaker.h"

#include "engine/tween/Tween.h"
#include "engine/world/Camera.h"
#include "shell/juice/FeltAtRest.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

void Shaker::OnCreated() {
  MasterShakeParent = &SceneObject::Create("MasterShakeParent");
  // Punches and trembles move different objects, so their offsets add up instead of overwriting
  // each other.
  PunchParent = &SceneObject::Create("PunchParent", MasterShakeParent.Get());
  if (Camera::Get()) Camera::Get()->Object().SetParent(PunchParent.Get());
  for (SceneObject* screens : {UIShakeParent.Get(), UIPunchParent.Get()}) screens->Add<FeltAtRest>();
}

void Shaker::RequestCameraShake(Vec3 ShakeVector, float ShakeTime, JuicePriority priority, CameraShake how) {
  if (inShake_ && priority < priority_) return;
  inShake_ = true;
  priority_ = priority;

  const float magnitude =
      how.IgnoreShakeSupression ? 1 : SaveGameManager::Get()->GetGameSettings().ShakeMagnitude;
  // A setting of 0.5 turns a vector of 0.3 into -0.15.
  const Vec3 way = ShakeVector * -magnitude;
  SceneObject* world = how.PunchIt ? PunchParent.Get() : MasterShakeParent.Get();
  SceneObject* screens = how.PunchIt ? UIPunchParent.Get() : UIShakeParent.Get();
  Tween shake = how.PunchIt ? tween::PunchPosition(world, way, ShakeTime, how.Vibrato, how.Elasticity)
                            : tween::ShakePosition(world, way, ShakeTime, how.Vibrato);
  shake.Delay(how.Delay).OnEnd({this, &Shaker::ShakeComplete});
  if (how.IncludeUI) {
    shake.OnStep({screens, [world, screens] {
                    // Copied at every step and turned round: when the camera goes right, the world
                    // seems to go left, and the screens have to go left with it.
                    screens->SetLocalPosition(world->LocalPosition() * -View::UnitsPerWorldUnit);
                  }});
  }
}

void Shaker::RequestObjectShake(SceneObject& toShake, Vec3 ShakeVector, float ShakeTime, int vibrato) {
  tween::ShakePosition(&toShake, ShakeVector, ShakeTime, vibrato);
}

}  // namespace omnira
