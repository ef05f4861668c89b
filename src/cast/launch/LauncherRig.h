#pragma once

#include "engine/scene/Manager.h"
#include "engine/tween/Tween.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// The launcher on the shore: its spring is drawn, and it shoots the hook far out over the sea.
class LauncherRig final : public Manager<LauncherRig> {
 public:
  // The hook and the spring turn about this one, and it flies.
  Ref<SceneObject> HookRotatorParent;
  Ref<Sprite> HarpoonBarrel, HookActualSprite, SpringSprite;
  Ref<SceneObject> HarpoonTrailParticles, HarpoonTrailAfterEffects;

  void DrawUpTo(float degrees);
  void LetDown();

  // So far from the hook in the direction in which it points.
  Vec3 Ahead(float distance) const;
  void Fire();
  // The hook is back in the launcher, wherever it was.
  void TakeHookBack();

 private:
  // Long after the throw the hook is put back unseen; at the end of the cast it is simply put back.
  void FireEffectsFinish();
  void LifecycleFireEffectsFinish();
  void ShowTrails(bool visible);

  Tween flight_, landing_;
};

}  // namespace omnira
