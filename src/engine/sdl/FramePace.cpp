#include "engine/sdl/FramePace.h"

#include <algorithm>
#include <thread>
#include <utility>

namespace engine {

double FramePace::WaitForFrame() {
  using namespace std::chrono_literals;
  constexpr auto Frame = std::chrono::duration_cast<Clock::duration>(1s) / 60;
  // A display of sixty frames a second sets the pace by itself, never exactly the same.
  constexpr auto Slack = 2ms;
  if (due_ - Clock::now() > Slack) std::this_thread::sleep_until(due_);
  const Clock::time_point now = Clock::now();
  due_ = std::max(due_ + Frame, now);
  return std::chrono::duration<double>(now - std::exchange(last_, now)).count();
}

}  // namespace engine
