#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Time.h"

namespace engine {

// How long a routine or a delayed call still waits: until everything here is used up, and at least until the
// next frame.
struct Wait {
  int Frames = 1;
  double Seconds = 0;
  double RealSeconds = 0;
  std::int64_t Since = Time::Frame();

  // Asked once a frame.
  bool IsOver() {
    if (Since == Time::Frame()) return false;
    Frames -= 1;
    Seconds -= Time::Delta();
    RealSeconds -= Time::RealDelta();
    return Frames <= 0 && Seconds <= Time::Rounding && RealSeconds <= Time::Rounding;
  }
};

}  // namespace engine
