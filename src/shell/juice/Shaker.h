#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"
#include "shell/juice/JuicePriority.h"

namespace omnira {

struct CameraShake {
  bool PunchIt = false;  // one blow that swings out, instead of a tremble
  int Vibrato = 50;      // times a second
  float Elasticity = 0.5f;
  bool IncludeUI = true;
  float Delay = 0;
  bool IgnoreShakeSupression = false;  // also for who has turned shakes down
};

// Shakes what the player sees: the world by its camera, and the screens along with it.
//
//   Shaker::Get()->RequestCameraShake({0.3f, 0.3f}, 0.5f, JuicePriority::Important);
class Shaker final : public Manager<Shaker> {
 public:
  // The camera stands on the second one, which stands on the first. They rest at the origin.
  Ref<SceneObject> MasterShakeParent, PunchParent;
  Widget<SceneObject> UIShakeParent{this, "UIShakeParent"}, UIPunchParent{this, "UIPunchParent"};

  // Refused while a more important one is under way.
  void RequestCameraShake(Vec3 ShakeVector, float ShakeTime, JuicePriority priority, CameraShake how = {});
  // From now on any shake is taken again.
  void ShakeComplete() { inShake_ = false; }
  // Anything else may shake at any time.
  static void RequestObjectShake(SceneObject& toShake, Vec3 ShakeVector, float ShakeTime, int vibrato = 40);

  void OnCreated() override;

 private:
  bool inShake_ = false;
  JuicePriority priority_ = JuicePriority::Important;
};

// The usual shake: a tremble that is as strong in every direction.
inline void ShakeCamera(float strength, float seconds, JuicePriority priority = JuicePriority::Important) {
  Shaker::Get()->RequestCameraShake({strength, strength, strength}, seconds, priority);
}

}  // namespace omnira
