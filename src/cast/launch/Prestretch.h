#pragma once

#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace omnira {

// How the marker comes down while the button is held, rolled anew for every cast.
struct Prestretch {
  float Seconds = 0;               // until it is down
  bool IsFast = false;             // the camera hurries too
  const Curve* Descent = nullptr;  // the part of its way at each part of the time
  float StartHeight = 0;
  float Tilt = 0;           // degrees that the launcher is drawn up to
  float Wobble = 400;       // of the marker about its way; it calms down soon
  float ClickPitch = 0.9f;  // of the launcher, ever higher
  float Elapsed = 0;        // seconds

  bool IsOver() const { return Elapsed >= Seconds; }
  float Progress() const { return Elapsed / Seconds; }
  float MarkerHeight() const { return StartHeight * (1 - Descent->At(Progress())); }
  // Meanwhile the line climbs so many units a second. Fast at first; soon it only creeps.
  float LineSpeed() const;

  // A silly one is over in less than three seconds.
  static Prestretch Roll(bool silly);
};

}  // namespace omnira
