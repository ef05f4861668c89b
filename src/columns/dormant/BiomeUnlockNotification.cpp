#include "columns/dormant/BiomeUnlockNotification.h"

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/tween/Tween.h"
#include "shell/juice/Shaker.h"
#include "shell/juice/SimpleSwell.h"

namespace omnira {

void BiomeUnlockNotification::Popper(const AugmentedWreckTemplate& wreck) {
  for (SceneObject* part : {&HookImage->Object(), &BiomeNameMesh->Object()})
    SimpleSwell{}.Swellergize(*part, 0.1f, 0.3f);
  BiomeNameMesh->SetText(wreck.BaseWreck->WreckName + " Biome Unlocked!");
  HookImage->SetPicture(wreck.BaseWreck->MapSpriteName);
  Shaker::Get()->RequestCameraShake({0, 1}, 0.2f, JuicePriority::VeryImportant,
                                    {.PunchIt = true, .Vibrato = 10});

  SceneObject& popup = Object();
  popup.SetActive(true);
  cg->SetAlpha(0);
  tween::FadeTo(cg.Get(), 1, 0.2f);
  tween::FadeTo(cg.Get(), 0, 0.5f).Delay(2);
  tween::JumpLocalTo(&popup, popup.LocalPosition() + Vec3(80, 0), 80, 1, 0.6f);
  tween::MoveLocalBy(&popup, {0, 200}, 2).Delay(1.2f);
  popup.SetLocalScale({0, 0.1f, 0.1f});
  tween::ScaleTo(&popup, 1, 0.8f).With(Ease::OutBack);
  AfterEvenIfHidden(9, [this] { Object().Destroy(); });
}

}  // namespace omnira
