/*
 * Shows newly added boosters as three kinds of particles, one after the other, and then destroys
 * itself. CreateAt makes a fresh animation on the flasher canvas, and ShowBoosterGain starts the
 * timed routine that does the rest.
 */
#include "prestige/levels/BoosterAddAnimation.h"

#include <string>

#include "cast/launch/CastButton.h"
#include "engine/scene/Log.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "shell/screens/Bossman.h"

namespace omnira {
namespace {

constexpr double LongestFlightSeconds = 2;

void Launch(Particles& kind, int count, float speed) {
  kind.Bursts = count;
  // This changes the stored interval, so a second quick show on the same object would be faster
  // still.
  kind.Interval /= speed;
  kind.Object().SetActive(true);
}

}  // namespace

BoosterAddAnimation& BoosterAddAnimation::CreateAt(Vec2 place) {
  auto& animation = Layouts::Make<BoosterAddAnimation>(Bossman::Get()->FlasherCanvas.Get());
  animation.Object().SetLocalPosition(place);
  return animation;
}

void BoosterAddAnimation::ShowBoosterGain(bool quickMode, Boosters added) {
  Log::Info(std::string("showing booster ") + (quickMode ? "True " : "False ") + std::to_string(added.Golds) +
            " " + std::to_string(added.Rates) + " " + std::to_string(added.Mysteries));
  // The quick mode doesn't call Announce, so there the words stay invisible.
  TextGroup->SetAlpha(0);
  Start(DoIt(quickMode, added));
}

// A normal show takes 0.7 + 0.3 + 0.7 + 0.3 + 2 = 4 seconds. The quick one takes about 2.6, as its
// first wait is set apart and the last one isn't shortened.
Routine BoosterAddAnimation::DoIt(bool quickMode, Boosters added) {
  const float speed = quickMode ? 3 : 1;
  co_await Seconds{quickMode ? 0.2 : 0.7};
  if (!quickMode) Announce(added.Total());
  co_await Seconds{0.1 / speed};
  Launch(*GoldPS, added.Golds, speed);
  co_await Seconds{0.1 / speed};
  Launch(*RatePS, added.Rates, speed);
  co_await Seconds{0.1 / speed};
  Launch(*MysteryPS, added.Mysteries, speed);
  co_await Seconds{0.7 / speed};

  for (const Ref<Particles>& kind : {Ref(GoldPS.Get()), Ref(RatePS.Get()), Ref(MysteryPS.Get())}) {
    kind->Object().SetPosition(CastButton::Get()->Object().Position());
    co_await Seconds{0.1 / speed};
  }
  // Not divided by the speed, as only the intervals and pauses were shortened and not the flight.
  co_await Seconds{LongestFlightSeconds};
  Object().Destroy();
}

void BoosterAddAnimation::Announce(int count) {
  BoosterAddedText->SetText("<color=yellow>" + std::to_string(count) + "</color> Booster" + PluralS(count) +
                            " added to World");
  SceneObject& words = TextGroup->Object();
  words.SetLocalScale(0.5f);
  tween::ScaleTo(&words, 1, 0.4f);
  tween::MoveLocalBy(&words, {0, 80}, 3);
  tween::FadeTo(TextGroup.Get(), 1, 0.1f);
  tween::FadeTo(TextGroup.Get(), 0, 0.4f).Delay(2);
}

}  // namespace omnira
