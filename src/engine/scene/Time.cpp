/*
 * Advances scaled and real time by one frame and reads the device's clock. Holds are kept weakly,
 * so a slowdown ends once its last owner lets go.
 */
#include "engine/scene/Time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace engine {

float Time::Scale() {
  // Starting at 1, a hold above 1 has no effect. Pace 2 with holds of 0.5 and 0.25 gives 0.5.
  float slowest = 1;
  for (const auto& each : holds_)
    if (const auto hold = each.lock()) slowest = std::min(slowest, *hold);
  return now_.Pace * slowest;
}

TimeHold Time::Hold(float scale) {
  // Ended holds no longer count in Scale; here their entries go too.
  std::erase_if(holds_, [](const auto& hold) { return hold.expired(); });
  const TimeHold hold = std::make_shared<float>(scale);
  holds_.push_back(hold);
  return hold;
}

void Time::BeginFrame(double realSeconds) {
  const float scale = Scale();
  now_.RealDelta = float(realSeconds);
  now_.Delta = float(realSeconds * scale);
  now_.Real += realSeconds;
  now_.SinceSceneLoad += realSeconds * scale;
  ++now_.Frame;
}

double WallClock::Now() {
  using Seconds = std::chrono::duration<double>;
  return fixed_ ? *fixed_ : Seconds(std::chrono::system_clock::now().time_since_epoch()).count();
}

int WallClock::LocalOffset(double instant) {
  const std::time_t seconds = std::time_t(instant);
  std::tm local{};
  localtime_r(&seconds, &local);
  return int(local.tm_gmtoff);
}

}  // namespace engine
