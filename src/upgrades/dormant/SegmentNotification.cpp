/*
 * Prepares one floating notice and hands its whole course to timed calls. The words and the colour
 * come from the segment, the notice moves onto the main canvas, and the tweens are queued together
 * against one delay, so no later step is needed.
 */
#include "upgrades/dormant/SegmentNotification.h"

#include <string>

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/screens/Bossman.h"
#include "upgrades/dormant/CatapultRotatorTarget.h"

namespace omnira {
namespace {

std::string TextFor(const CatapultRotatorTarget& segment) {
  const std::string boost =
      segment.Identity == RotationSegmentIdentity::Power ? "Mystery Boost" : "Luck Boost";
  // With Luck, a range of 5 gives "Luck Boost!", 2 gives "Luck Boost+", and other ranges give
  // "Super Luck Boost!".
  if (segment.RotationRange == 5) return boost + "!";
  return segment.RotationRange == 2 ? boost + "+" : "Super " + boost + "!";
}

}  // namespace

void SegmentNotification::GoForSegment(const CatapultRotatorTarget& liveTarget, float delayTime) {
  SceneObject& notice = Object();
  notice.SetParent(&Bossman::Get()->MainCanvas().Object());
  notice.SetLocalPosition({});
  notice.SetLocalScale(1);
  Label& text = notice.Get<Label>();
  text.SetText(TextFor(liveTarget));
  text.SetColor(liveTarget.Identity == RotationSegmentIdentity::Power ? Color{0.14f, 0.62f, 1}
                                                                      : Color{0, 1, 0.45f});

  auto* group = &notice.Get<CanvasGroup>();
  FadeIn(*group, 0.1f).Delay(delayTime);
  tween::FadeTo(group, 0, 0.3f).Delay(delayTime + 1);
  tween::ScaleTo(&notice, 2.5f, 0.4f).With(Ease::OutBack).Delay(delayTime);
  tween::MoveLocalBy(&notice, {0, 50}, 1.4f).Delay(delayTime);
  // Counted without delayTime: the last tween ends at delayTime + 1.4, so a delay of up to 2.6
  // fits.
  DestroyAfter(Object(), 4);
}

}  // namespace omnira
