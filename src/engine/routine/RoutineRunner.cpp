/*
 * Runs coroutines and delayed calls that belong to components, one step at a time. Start wraps a
 * Routine in a shared RunningRoutine and steps it to its first wait; after that, Step resumes
 * those whose wait is over. Innermost names the frame to resume: awaiting another routine moves it
 * to the called one, and Ending moves it back to the caller. Ended entries are erased at the end
 * of Step, so that indices hold while routines start and stop each other.
 */
#include "engine/routine/RoutineRunner.h"

#include <utility>

#include "engine/scene/Component.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// One started routine with all the inner ones it waits for. Each of them lives in the frame of its caller, so
// that the outermost takes them all along when it ends.
struct RunningRoutine {
  using Frame = Routine::Frame;

  RunningRoutine(Component& owner, Routine routine, Frame frame)
      : Owner(owner), Outermost(std::move(routine)), Innermost(frame) {}

  Component& Owner;
  Routine Outermost;
  Frame Innermost;
  // Over at the first asking, so that Start runs the body at once; the default Since would hold it
  // until the next frame.
  Wait Left{.Frames = 0, .Since = -1};
  std::function<bool()>* Holds = nullptr;
  bool Resuming = false;
  bool Stopped = false;

  bool HasEnded() const { return Stopped || !Innermost; }

  // A frame can't be freed while it runs: then it ends at its next wait.
  void Stop() {
    Stopped = true;
    if (!Resuming) Free();
  }

  void Step() {
    Resuming = true;
    const bool isWell = RunGuarded(&Owner, [this] {
      if (!Innermost.promise().IsOrphaned() && !WaitIsOver()) return;
      if (const Frame next = SkipOrphans()) next.resume();
      // An empty Innermost means the outermost has ended; throwing its stored failure here lets
      // RunGuarded log it under the owner.
      if (!Innermost) Outermost.RethrowFailure();
    });
    Resuming = false;
    if (!isWell) Stopped = true;
    if (HasEnded()) Free();
  }

  // An inner routine whose object is gone counts as ended.
  Frame SkipOrphans() {
    while (Innermost && Innermost.promise().IsOrphaned()) Innermost = Innermost.promise().caller_;
    return Innermost;
  }

 private:
  bool WaitIsOver() { return Left.IsOver() && (!Holds || (*Holds)()); }
  void Free() {
    Innermost = {};
    // Outermost is emptied before its frame is destroyed, so a Stop from a destructor in there
    // finds nothing left to free.
    const Routine ended = std::move(Outermost);
  }
};

void Routine::RethrowFailure() const {
  if (frame_ && frame_.promise().failure_) std::rethrow_exception(frame_.promise().failure_);
}

bool Routine::promise_type::Pause::await_ready() const {
  // Once stopped, it suspends even if the condition holds: control must return to Step, which then
  // frees the frame.
  return !Run.Stopped && Holds && Holds();
}

void Routine::promise_type::Pause::await_suspend(std::coroutine_handle<>) {
  Run.Left = For;
  Run.Holds = Holds ? &Holds : nullptr;
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(Frame caller) {
  RunningRoutine& run = *caller.promise().run_;
  if (run.Stopped) return std::noop_coroutine();
  run.Innermost = Called.frame_;
  Called.frame_.promise().run_ = &run;
  Called.frame_.promise().caller_ = caller;
  return Called.frame_;
}

void Routine::promise_type::Inner::await_resume() const {
  // Passes the inner failure on to the caller, which can catch it around its co_await.
  Called.RethrowFailure();
}

std::coroutine_handle<> Routine::promise_type::Ending::await_suspend(Frame ended) const noexcept {
  RunningRoutine& run = *ended.promise().run_;
  run.Innermost = ended.promise().caller_;
  if (run.Stopped || !run.SkipOrphans()) return std::noop_coroutine();
  return run.Innermost;
}

bool RoutineHandle::Running() const {
  const auto routine = routine_.lock();
  return routine && !routine->HasEnded();
}

void RoutineHandle::Stop() {
  if (const auto routine = routine_.lock()) routine->Stop();
}

RoutineRunner& RoutineRunner::Get() {
  static RoutineRunner runner;
  return runner;
}

RoutineHandle RoutineRunner::Start(Component& owner, Routine routine) {
  if (!owner.Object().Active()) {
    Log::Error("a routine can't start on \"" + owner.Object().Name + "\", which is inactive");
    return {};
  }
  const Routine::Frame frame = routine.frame_;
  const auto running = std::make_shared<RunningRoutine>(owner, std::move(routine), frame);
  frame.promise().run_ = running.get();
  // Listed before its first step, so that StopAll and StopInactive also find it while that step
  // runs.
  routines_.push_back(running);
  running->Step();
  RoutineHandle handle;
  handle.routine_ = running;
  return handle;
}

void RoutineRunner::After(Component& owner, Wait wait, std::function<void()> call) {
  delayedCalls_.push_back({&owner, wait, std::move(call)});
}

void RoutineRunner::StopAll(const Component& owner) {
  for (std::size_t i = 0; i < routines_.size(); ++i)
    if (RunningRoutine& routine = *routines_[i]; &routine.Owner == &owner) routine.Stop();
}

void RoutineRunner::StopInactive() {
  for (std::size_t i = 0; i < routines_.size(); ++i) {
    RunningRoutine& routine = *routines_[i];
    if (!routine.HasEnded() && !routine.Owner.Object().Active()) routine.Stop();
  }
}

void RoutineRunner::Step() {
  RunDelayedCalls();
  // The count is taken first: a routine started during the loop has already run to its first wait
  // in Start.
  for (std::size_t i = 0, count = routines_.size(); i < count; ++i)
    if (RunningRoutine& routine = *routines_[i]; !routine.HasEnded()) routine.Step();
  std::erase_if(routines_, [](const auto& routine) { return routine->HasEnded(); });
}

void RoutineRunner::RunDelayedCalls() {
  for (std::size_t i = 0, count = delayedCalls_.size(); i < count; ++i) {
    if (!delayedCalls_[i].Owner || !delayedCalls_[i].Left.IsOver()) continue;
    // Taken out before it runs, since the call may add others and move the vector's elements; the
    // empty entry left behind is erased below.
    const DelayedCall due = std::exchange(delayedCalls_[i], {});
    RunGuarded(due.Owner.Get(), due.Call);
  }
  std::erase_if(delayedCalls_, [](const DelayedCall& call) { return !call.Owner; });
}

void RoutineRunner::Clear() {
  routines_.clear();
  delayedCalls_.clear();
}

}  // namespace engine
