#pragma once

#include <algorithm>

#include "engine/scene/Time.h"
#include "foundation/Prelude.h"

namespace omnira {

// Paces the sound of something that counts: ten ticks a second at most, and higher the longer it goes on.
class RisingTicks {
 public:
  // In every frame of the count. Answers whether it is time for a tick.
  bool Advance() {
    countedSeconds_ += Time::Delta();
    return (secondsToTick_ -= Time::Delta()) < 0;
  }
  // Answers how far the sound has risen, from 0 to 1.
  float Tick(float secondsToHighest) {
    secondsToTick_ = GapSeconds;
    return std::min(countedSeconds_ / secondsToHighest, 1.f);
  }
  // The next count begins low again.
  void Rest() { countedSeconds_ = 0; }

 private:
  static constexpr float GapSeconds = 0.1f;

  float countedSeconds_ = 0, secondsToTick_ = GapSeconds;
};

}  // namespace omnira
