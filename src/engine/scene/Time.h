#pragma once

#include <cstdint>
#include <optional>

namespace engine {

struct FrameTime {
  float Delta = 0, RealDelta = 0, Scale = 1;
  double SinceSceneLoad = 0, Real = 0;
  std::int64_t Frame = 0;
};

// The time of the running frame. Scaled time stands still at scale 0; real time doesn't know the scale, and
// neither contains a stay in the background.
class Time {
 public:
  static float Delta() { return now_.Delta; }
  static float RealDelta() { return now_.RealDelta; }
  // Scaled seconds since the scene was loaded.
  static double SinceSceneLoad() { return now_.SinceSceneLoad; }
  // Real seconds since the program started.
  static double Real() { return now_.Real; }
  static std::int64_t Frame() { return now_.Frame; }

  static float Scale() { return now_.Scale; }
  // From the next frame on.
  static void SetScale(float scale) { now_.Scale = scale; }

  // Many small frames add up to a little more or less than they should.
  static constexpr double Rounding = 1e-5;

 private:
  friend class FrameLoop;
  friend class Scenes;
  static void Begin() { now_ = {}; }
  static void BeginScene() { now_.SinceSceneLoad = 0; }
  static void BeginFrame(double realSeconds);
  static inline FrameTime now_;
};

// The device's clock, which a player may set at will. An instant counts seconds since 1970 in universal time.
class WallClock {
 public:
  static double Now();
  // Seconds that local time is ahead of universal time at that instant.
  static int LocalOffset(double instant);
  // From now on it shows this instant and moves with the frames alone.
  static void Fix(double instant) { fixed_ = instant; }

 private:
  friend class FrameLoop;
  static inline std::optional<double> fixed_;
};

}  // namespace engine
