#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

namespace engine {

// What a routine can wait for with `co_await`. A wait of x seconds ends in the first frame where at least x
// have passed; even 0 seconds take a frame.
struct NextFrame {};
struct Frames {
  int Count;
};
struct Seconds {
  double Count;
};
struct RealSeconds {
  double Count;
};
// Looks once at once and goes straight on if it holds, then once a frame.
struct Until {
  std::function<bool()> Holds;
};

// Something that happens over several frames, written from top to bottom:
//
//   Routine CastButton::Blink() {
//     for (int i = 0; i < 3; ++i) {
//       Glow->SetAlpha(1);
//       co_await Seconds{0.2};
//       Glow->SetAlpha(0);
//       co_await Seconds{0.2};
//     }
//   }
//
// Started by `Component::Start`, or awaited inside another routine, which then waits for its end. Always a
// member function with parameters by value, never a lambda that captures.
class Routine;

// A started routine. Copies speak of the same one; a default handle is one that has ended.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool Running() const;
  void Stop();

 private:
  friend class RoutineRunner;
  std::weak_ptr<struct RunningRoutine> routine_;
};

}  // namespace engine
