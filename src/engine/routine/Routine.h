#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "engine/routine/Wait.h"
#include "engine/scene/Ref.h"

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

struct RunningRoutine;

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
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, {})) {}
  ~Routine() {
    if (frame_) frame_.destroy();
  }

 private:
  friend class RoutineRunner;
  friend struct RunningRoutine;
  explicit Routine(Frame frame) : frame_(frame) {}
  void RethrowFailure() const;
  Frame frame_;
};

// A started routine. Copies speak of the same one; a default handle is one that has ended.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool Running() const;
  // At once, or at its next wait if it is this routine that calls.
  void Stop();

 private:
  friend class RoutineRunner;
  std::weak_ptr<RunningRoutine> routine_;
};

// What the compiler needs to make a routine of a function. Game code has no business here.
struct Routine::promise_type {
  promise_type() = default;
  // A member function's routine ends with the object it is a member of, whoever started it.
  template <class... Parameters>
  explicit promise_type(const Referable& self, const Parameters&...) : self_(&self), isMember_(true) {}

  struct Pause {
    RunningRoutine& Run;
    Wait For;
    std::function<bool()> Holds;
    bool await_ready() const;
    void await_suspend(std::coroutine_handle<>);
    void await_resume() const {}
  };
  struct Inner {
    Routine Called;
    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(Frame caller);
    void await_resume() const;
  };
  struct Ending {
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Frame ended) const noexcept;
    void await_resume() const noexcept {}
  };

  Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() const { return {}; }
  Ending final_suspend() const noexcept { return {}; }
  void return_void() const {}
  void unhandled_exception() { failure_ = std::current_exception(); }

  Pause await_transform(NextFrame) { return {*run_, {}, {}}; }
  Pause await_transform(Frames wait) { return {*run_, {.Frames = wait.Count}, {}}; }
  Pause await_transform(Seconds wait) { return {*run_, {.Seconds = wait.Count}, {}}; }
  Pause await_transform(RealSeconds wait) { return {*run_, {.RealSeconds = wait.Count}, {}}; }
  Pause await_transform(Until wait) { return {*run_, {}, std::move(wait.Holds)}; }
  Pause await_transform(RoutineHandle other) {
    return {*run_, {}, [other] { return !other.Running(); }};
  }
  Inner await_transform(Routine called) { return {std::move(called)}; }

 private:
  friend class Routine;
  friend struct RunningRoutine;
  friend class RoutineRunner;
  bool IsOrphaned() const { return isMember_ && !self_; }

  RunningRoutine* run_ = nullptr;
  Frame caller_;
  std::exception_ptr failure_;
  Ref<const Referable> self_;
  bool isMember_ = false;
};

}  // namespace engine
