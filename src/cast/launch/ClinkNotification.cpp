/*
 * Shows a short verdict on a cast slightly above a given place. Show makes a notice on the
 * FlasherCanvas, and SetTo gives it its text and movement and lets it destroy itself after fading;
 * Clear removes those still there before a new cast.
 */
#include "cast/launch/ClinkNotification.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "shell/juice/Bouncedown.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"

namespace omnira {

namespace {

const char* TextOf(ClinkAccuracy clink) {
  switch (clink) {
    case ClinkAccuracy::Miss:
      return "miss";
    case ClinkAccuracy::Bad:
      return "";
    case ClinkAccuracy::OK:
      return "OK!";
    case ClinkAccuracy::Good:
      return "Good!";
    case ClinkAccuracy::Great:
      return "Great!";
    case ClinkAccuracy::Excellent:
      return "Super!";
    case ClinkAccuracy::Perfect:
      return "Perfect!";
  }
  // Reached for a value outside the enum, which then shows no words, just as Bad does.
  return "";
}

}  // namespace

void ClinkNotification::Show(ClinkAccuracy clink, bool isSuperUpgraded, Vec3 place, float seconds) {
  auto& notice = Layouts::Make<ClinkNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice.Object().SetPosition(place + Vec3(0, 0.5f));
  notice.SetTo(clink, isSuperUpgraded, seconds);
}

void ClinkNotification::Clear() {
  for (ClinkNotification* notice : Bossman::Get()->FlasherCanvas->AllBelow<ClinkNotification>())
    notice->Object().Destroy();
}

void ClinkNotification::SetTo(ClinkAccuracy clink, bool isSuperUpgraded, float seconds) {
  ClinkText->SetText(isSuperUpgraded ? "<color=#F88><s>Super</s></color>\nPerfect!" : TextOf(clink));
  constexpr float Scale = 4;
  Object().Get<Floating>().FullScale = Scale;
  tween::ScaleTo(&Object(), Scale, 0.4f).With(Ease::OutBack);
  Bouncedown{.distanceUp = 20, .timeToApex = 0.25f, .distanceDown = 80, .timeAtApex = 0.1f}.DoIt(Object());
  // The fade waits for the given time first: with the usual 0.4 seconds the notice is gone after
  // about 0.5.
  tween::FadeTo(ClinkText.Get(), 0, 0.1f).Delay(seconds).OnEnd({this, [this] { Object().Destroy(); }});
}

}  // namespace omnira
