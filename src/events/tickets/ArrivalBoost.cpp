/*
 * Plays a timed series of pulses on an object, calling OnPulse with the number done so far and
 * OnEnd after the last.
 */
#include "events/tickets/ArrivalBoost.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace omnira {

Routine ArrivalBoost(Ref<SceneObject> target, Throb throb) {
  co_await Seconds{throb.StartDelay};
  float scale = throb.ScaleBase, sincePulse = 0;
  for (int done = 0; done < throb.Pulses; sincePulse += Time::Delta()) {
    scale = std::max(scale - throb.ShrinkSpeed * Time::Delta(), throb.ScaleBase);
    if (sincePulse > throb.Interval) {
      scale = throb.ScaleBase * throb.ScaleAmount;
      // With an interval of 0.1 and 0.35 seconds gone, catching up counts 3 pulses and carries
      // 0.05 over. Otherwise a frame counts one at most.
      done = std::min(done + (throb.CatchesUp ? int(sincePulse / throb.Interval) : 1), throb.Pulses);
      sincePulse = throb.CatchesUp ? std::fmod(sincePulse, throb.Interval) : 0;
      // Called without a test, so it must be set, unlike OnEnd.
      throb.OnPulse(done);
    }
    if (throb.Swells) target->SetLocalScale(scale);
    co_await NextFrame{};
  }
  tween::ScaleTo(target.Get(), throb.ScaleBase, 0.1f);
  if (throb.OnEnd) throb.OnEnd();
}

}  // namespace omnira
