#pragma once

#include <chrono>

namespace engine {

// Sixty frames a second, also on displays that could show more.
class FramePace {
 public:
  // Waits until the next frame is due. Answers the seconds since the one before.
  double WaitForFrame();

 private:
  using Clock = std::chrono::steady_clock;

  Clock::time_point last_ = Clock::now(), due_ = last_;
};

}  // namespace engine
