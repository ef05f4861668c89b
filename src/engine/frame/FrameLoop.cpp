#include "engine/frame/FrameLoop.h"

#include <algorithm>
#include <exception>
#include <stdexcept>
#include <string>
#include <utility>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundOutput.h"
#include "engine/device/Answers.h"
#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "engine/routine/RoutineRunner.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Log.h"
#include "engine/scene/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/tween/TweenRunner.h"
#include "engine/ui/Pointer.h"

namespace engine {

namespace {

// A hiccup makes the game slower rather than let it jump.
constexpr double LongestFrameSeconds = 1.0 / 3;
// The first frame after a scene load or a stay in the background doesn't contain the gap.
constexpr double FrameAfterGapSeconds = 1.0 / 60;
// The clock on the wall may run so far ahead of the frames before it counts as an absence.
constexpr double AbsenceSeconds = 10;

FrameLoop* running = nullptr;

void Run(const std::vector<FrameLoop::Work>& works) {
  for (std::size_t i = 0; i < works.size(); ++i) RunGuardedEachFrame(nullptr, works[i]);
}

// Memory that goes back to the system costs a fault for each page when it is next needed, and every save
// needs hundreds within one frame.
void KeepFreedMemory() {
#ifdef __GLIBC__
  constexpr int keptBytes = 16 << 20;
  mallopt(M_MMAP_THRESHOLD, keptBytes);
  mallopt(M_TRIM_THRESHOLD, keptBytes);
#endif
}

}  // namespace

FrameLoop::FrameLoop(const FrameOptions& options) : options_(options) {
  if (running) throw std::logic_error("one engine runs already");
  running = this;
  KeepFreedMemory();
  engine::Input::Reset();
  Keyboard::Close();
  Pointer::Reset();
  Mixer::Reset();
  Time::Begin();
  WallClock::fixed_ = options.WallClock;
  Answers::WaitForWork = options.WallClock.has_value();
  if (options.RulesSeed) Random::Rules().Seed(*options.RulesSeed);
  if (options.LooksSeed) Random::Looks().Seed(*options.LooksSeed);
  SkipGap();
}

FrameLoop::~FrameLoop() {
  RoutineRunner::Get().Clear();
  TweenRunner::Get().Clear();
  Scenes::Leave();
  WallClock::fixed_.reset();
  LogRepeatedErrors();
  running = nullptr;
}

FrameLoop& FrameLoop::Get() {
  if (!running) throw std::logic_error("no engine runs");
  return *running;
}

void FrameLoop::Step(double realSeconds) {
  if (inBackground_ || exitCode_) return;
  inFrame_ = true;
  LoadRequestedScene();
  if (!exitCode_) RunFrame(options_.FrameSeconds.value_or(realSeconds));
  inFrame_ = false;
  if (requestedExit_) End();
}

void FrameLoop::RunFrame(double realSeconds) {
  const double passed = std::clamp(realSeconds, 0.0, LongestFrameSeconds);
  if (WallClock::fixed_) *WallClock::fixed_ += passed;
  NoticeAbsence(passed);
  Time::BeginFrame(std::exchange(afterGap_, false) ? std::min(passed, FrameAfterGapSeconds) : passed);

  Scene& scene = Scene::Current();
  Answers::Deliver();
  engine::Input::BeginFrame();
  Pointer::Step();
  Run(Input);
  scene.RunFirstRuns();
  scene.RunSteps();
  RoutineRunner::Get().Step();
  TweenRunner::Get().Step();
  scene.RunFirstRuns();
  scene.RunLateSteps();
  Run(Late);
  scene.RunFirstRuns();
  Run(Draw);
  scene.FreeDestroyed();
  LoadRequestedScene();
}

void FrameLoop::LoadRequestedScene() {
  try {
    if (Scenes::FinishLoad()) SkipGap();
  } catch (const std::exception& error) {
    Log::Error("the scene \"" + Scenes::CurrentName() + "\" can't start: " + error.what());
    refusal_ = error.what();
    exitCode_ = 1;
  }
}

void FrameLoop::NoticeAbsence(double frameSeconds) {
  const double left = std::exchange(frameBegan_, WallClock::Now());
  if (frameBegan_ - left < frameSeconds + AbsenceSeconds) return;
  // A closed lid stops the program without a word. The game leaves as of then and comes back now.
  const std::optional<double> clock = std::exchange(WallClock::fixed_, left);
  Scene::Current().RunFocus(false);
  WallClock::fixed_ = clock;
  SkipGap();
  Scene::Current().RunFocus(true);
}

void FrameLoop::SkipGap() {
  frameBegan_ = WallClock::Now();
  afterGap_ = true;
}

void FrameLoop::ToBackground() {
  if (std::exchange(inBackground_, true)) return;
  Scene::Current().RunFocus(false);
  SoundOutput::PauseCurrent(true);
}

void FrameLoop::ToForeground() {
  if (!std::exchange(inBackground_, false)) return;
  SkipGap();
  SoundOutput::PauseCurrent(false);
  Scene::Current().RunFocus(true);
}

void FrameLoop::Quit(int exitCode) {
  requestedExit_ = exitCode;
  if (!inFrame_) End();
}

void FrameLoop::End() {
  if (exitCode_) return;
  ToBackground();
  exitCode_ = requestedExit_;
}

}  // namespace engine
