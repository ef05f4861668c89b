#include "shell/dialogs/Notices.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/juice/SimpleSwell.h"

namespace omnira {

void Notices::ShowBriefly(Component& notice, float seconds, float fadeSeconds) {
  auto* group = notice.Object().Find<CanvasGroup>();
  group->SetAlpha(0);
  tween::FadeTo(group, 1, 0.025f);
  tween::FadeTo(group, 0, fadeSeconds).Delay(seconds);
  SimpleSwell{}.Swellergize(notice.Object(), 0, 0.1f);
  notice.AfterEvenIfHidden(2, [&notice] { notice.Object().Destroy(); });
}

}  // namespace omnira
