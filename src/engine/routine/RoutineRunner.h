#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/routine/Routine.h"

namespace engine {

class Component;

// Resumes all routines and delayed calls whose wait is over, once a frame, in the order they were started.
class RoutineRunner {
 public:
  static RoutineRunner& Get();

  RoutineHandle Start(Component& owner, Routine routine);
  void After(Component& owner, Wait wait, std::function<void()> call);
  void StopAll(const Component& owner);
  // Those of inactive objects.
  void StopInactive();
  void Step();
  std::size_t Count() const { return routines_.size() + delayedCalls_.size(); }
  void Clear();

 private:
  struct DelayedCall {
    Ref<Component> Owner;
    Wait Left;
    std::function<void()> Call;
  };
  void RunDelayedCalls();

  std::vector<std::shared_ptr<RunningRoutine>> routines_;  // shrinks only at the end of a step
  std::vector<DelayedCall> delayedCalls_;
};

}  // namespace engine
