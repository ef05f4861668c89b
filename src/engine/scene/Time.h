#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace engine {

struct FrameTime {
  float Delta = 0, RealDelta = 0, Pace = 1;
  double SinceSceneLoad = 0, Real = 0;
  std::int64_t Frame = 0;
};

// Slows the game down, or stops it at 0, as long as somebody keeps it: to the scale it holds.
using TimeHold = std::shared_ptr<float>;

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

  // Both count from the next frame on. Of several holds the slowest does.
  static float Scale();
  [[nodiscard]] static TimeHold Hold(float scale);
  // How fast the game runs where nobody holds it; for those who make and test it.
  static void SetPace(float pace) { now_.Pace = pace; }

  // Many small frames add up to a little more or less than they should.
  static constexpr double Rounding = 1e-5;

 private:
  friend class FrameLoop;
  friend class Scenes;
  static void Begin() { now_ = {}; }
  static void BeginScene() { now_.SinceSceneLoad = 0; }
  static void BeginFrame(double realSeconds);
  static inline FrameTime now_;
  static inline std::vector<std::weak_ptr<const float>> holds_;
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
