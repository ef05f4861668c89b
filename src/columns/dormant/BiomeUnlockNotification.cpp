/*
 * Announces a biome with its wreck's name and map picture: both swell, the camera shakes, and
 * Notices takes over the canvas group. BaseWreck is read without a check, so the wreck must have
 * one.
 */
#include "columns/dormant/BiomeUnlockNotification.h"

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "shell/dialogs/Notices.h"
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

  Notices::LeapOut(*cg);
}

}  // namespace omnira
