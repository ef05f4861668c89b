#pragma once

#include <cstdint>

namespace engine {

// The time of the running frame. Scaled time stands still at scale 0; real time doesn't know the scale, and
// neither contains a stay in the background.
class Time {
 public:
  static float Delta();
  static float RealDelta();
  // Scaled seconds since the scene was loaded.
  static double SinceSceneLoad();
  // Real seconds since the program started.
  static double Real();
  static std::int64_t Frame();

  static float Scale();
  static void SetScale(float scale);
};

// The device's clock, which a player may set at will. An instant counts seconds since 1970 in universal time.
class WallClock {
 public:
  static double Now();
  // Seconds that local time is ahead of universal time at that instant.
  static int LocalOffset(double instant);
};

}  // namespace engine
