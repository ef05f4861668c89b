/*
 * Shows the text of a claimed bonus, slides it aside, fades it and destroys its object. The
 * offsets live in the shared clock, so one Ping decides where the next notice goes.
 */
#include "columns/meter/StattacoNotification.h"

#include <algorithm>
#include <utility>

#include "columns/records/DepthBonuses.h"
#include "engine/tween/Tween.h"
#include "session/clock/TimedEventController.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Floating.h"

namespace omnira {

void StattacoNotification::Ping(const StattacoDefinition& definition) {
  constexpr float ScaleByTier[] = {2.4f, 2.4f, 2.8f, 3.5f};
  constexpr float Rebound = 30;
  StattacoText->SetText(DepthBonuses::TextOf(definition));

  // Those that come in quick succession fan out, away from the meter.
  TimedEventController& clock = *TimedEventController::Get();
  // Takes the old offset and leaves a larger one: starting from 0, three notices end up 0, 130 and
  // 260 aside.
  const float aside = std::exchange(clock.StattacoXBoost, clock.StattacoXBoost + 130);
  const float above = std::exchange(clock.StattacoYBoost, clock.StattacoYBoost + 25);
  Object().SetLocalPosition(Object().LocalPosition() + Vec3{0, above - 10});
  const int tier = std::clamp(definition.SizeTier, 0, int(std::size(ScaleByTier)) - 1);
  Object().Get<Floating>().FullScale = ScaleByTier[tier];
  tween::ScaleTo(&Object(), ScaleByTier[tier], 0.4f).With(Ease::OutBack);
  // Overshoots by 30 and takes that back from 0.8 seconds on, after the first move has ended, so
  // the notice rests at `aside`.
  tween::MoveLocalBy(&Object(), {aside + Rebound, 0}, 0.6f).With(Ease::OutCirc);
  tween::MoveLocalBy(&Object(), {-Rebound, 0}, 1.4f).With(Ease::InCirc).Delay(0.8f);

  Jukebox::Get()->PlayBoosterGetWithAscendantPitch();
  Glimpse(*StattacoText, {.In = 0.05f, .GoesAt = 2, .Out = 0.5f});
  // Late enough for the fade and the moves to be over.
  DestroyAfter(Object(), 5);
}

}  // namespace omnira
