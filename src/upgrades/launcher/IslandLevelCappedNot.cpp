#include "upgrades/launcher/IslandLevelCappedNot.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace omnira {

void IslandLevelCappedNot::Popper() {
  SceneObject& notice = Object();
  auto* group = notice.Find<CanvasGroup>();
  group->SetAlpha(0);
  tween::FadeTo(group, 1, 0.2f);
  tween::FadeTo(group, 0, 0.5f).Delay(2);
  tween::JumpLocalTo(&notice, notice.LocalPosition() + Vec3{80, 0}, 80, 1, 0.6f);
  tween::MoveLocalBy(&notice, {0, 200}, 2).Delay(1.2f);
  notice.SetLocalScale({0, 0.1f, 0.1f});
  tween::ScaleTo(&notice, 1, 0.8f).With(Ease::OutBack);
  AfterEvenIfHidden(9, [this] { Object().Destroy(); });
}

}  // namespace omnira
