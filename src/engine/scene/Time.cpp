#include "engine/scene/Time.h"

#include <chrono>
#include <ctime>

namespace engine {

void Time::BeginFrame(double realSeconds) {
  now_.RealDelta = float(realSeconds);
  now_.Delta = float(realSeconds * now_.Scale);
  now_.Real += realSeconds;
  now_.SinceSceneLoad += realSeconds * now_.Scale;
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
