/*
 * Times the life of short notices: they are faded in and out, moved or swelled by tweens, and
 * destroyed by a timer that runs apart from the fade.
 */
#include "shell/dialogs/Notices.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/SimpleSwell.h"

namespace omnira {

void Notices::ShowBriefly(Component& notice, float seconds, float fadeSeconds) {
  Glimpse(notice.Object().Get<CanvasGroup>(), {.In = 0.025f, .GoesAt = seconds, .Out = fadeSeconds});
  SimpleSwell{}.Swellergize(notice.Object(), 0, 0.1f);
  // The timer ignores both arguments: 1.8 seconds and a fade of 0.4 would be cut off at 2.
  DestroyAfter(notice.Object(), 2);
}

void Notices::LeapOut(CanvasGroup& notice) {
  SceneObject& object = notice.Object();
  Glimpse(notice, {.In = 0.2f, .GoesAt = 2, .Out = 0.5f});
  tween::JumpLocalTo(&object, object.LocalPosition() + Vec3{80, 0}, 80, 1, 0.6f);
  // Waits until the jump of 0.6 seconds is over, as both change the position, then rises until
  // 3.2.
  tween::MoveLocalBy(&object, {0, 200}, 2).Delay(1.2f);
  object.SetLocalScale({0, 0.1f, 0.1f});
  tween::ScaleTo(&object, 1, 0.8f).With(Ease::OutBack);
  DestroyAfter(object, 9);
}

void Notices::AnnounceLuck(std::string words, float flashAlpha) {
  GenericCentralNotification::SelfInstantiateAndGoWithText(std::move(words));
  Flasher::Get()->RequestFlash({0, 1, 0, flashAlpha}, 0.2f);
}

}  // namespace omnira
