#include "upgrades/launcher/ExperienceUpgradeNotification.h"

#include <utility>

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/juice/Shaker.h"

namespace omnira {

void ExperienceUpgradeNotification::Popper(std::string firstText, std::string secondText) {
  FirstLine->SetText(std::move(firstText));
  SecondLine->SetText(std::move(secondText));
  Shaker::Get()->RequestCameraShake({0, 1}, 0.2f, JuicePriority::VeryImportant,
                                    {.PunchIt = true, .Vibrato = 10});
  SceneObject& notice = Object();
  auto* group = notice.Find<CanvasGroup>();
  group->SetAlpha(0);
  tween::FadeTo(group, 1, 0.1f);
  tween::FadeTo(group, 0, 0.5f).Delay(1);
  tween::MoveLocalBy(&notice, {0, 200}, 2);
  notice.SetLocalScale(0);
  tween::ScaleTo(&notice, 1, 0.6f).With(Ease::OutBack);
  AfterEvenIfHidden(3, [this] { Object().Destroy(); });
}

}  // namespace omnira
