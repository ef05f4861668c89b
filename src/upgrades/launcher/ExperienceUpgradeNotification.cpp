/*
 * Fills in the two lines and plays the notice from start to end: a camera shake, a fade in and
 * out, a rise and a pop, then its destruction.
 */
#include "upgrades/launcher/ExperienceUpgradeNotification.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Shaker.h"

namespace omnira {

void ExperienceUpgradeNotification::Popper(std::string firstText, std::string secondText) {
  FirstLine->SetText(std::move(firstText));
  SecondLine->SetText(std::move(secondText));
  Shaker::Get()->RequestCameraShake({0, 1}, 0.2f, JuicePriority::VeryImportant,
                                    {.PunchIt = true, .Vibrato = 10});
  SceneObject& notice = Object();
  Glimpse(notice.Get<CanvasGroup>(), {.In = 0.1f, .GoesAt = 1, .Out = 0.5f});
  tween::MoveLocalBy(&notice, {0, 200}, 2);
  PopUp(notice, 0.6f);
  // At 3 seconds the 2-second rise is over, so the notice isn't destroyed in mid-tween.
  DestroyAfter(Object(), 3);
}

}  // namespace omnira
