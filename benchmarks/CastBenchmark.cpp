#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <utility>

#include "BlankPainter.h"
#include "FingerPlayer.h"
#include "QuietGame.h"
#include "cast/catch/CatchController.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/ReadyStates.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Of this thread alone: no frame gets longer by what else the machine does.
double ProcessorSeconds() {
  std::timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + 1e-9 * double(time.tv_nsec);
}

// Whole casts, with the screens and errands between them. An average frame of them may take half a
// millisecond, and so may one of those in which the boxes are opened. The longest may take eight.
void CastFrames(benchmark::State& state, const char* readyState) {
  QuietGame game;
  game.Become(ReadyStates::Get(readyState));
  BlankPainter painter;
  int frames = 0, framesWithBoxes = 0;
  std::chrono::duration<double> timeWithBoxes{};
  auto lastFrame = std::chrono::steady_clock::now();
  double frameBegan = 0, longest = 0;
  game.Loop.Input.insert(game.Loop.Input.begin(), [&] { frameBegan = ProcessorSeconds(); });
  game.Loop.Draw.push_back([&] {
    SceneDrawer::Draw(painter);
    longest = std::max(longest, ProcessorSeconds() - frameBegan);
    ++frames;
    const auto began = std::exchange(lastFrame, std::chrono::steady_clock::now());
    if (!CatchController::Get() || CatchController::Get()->PullablesCaught.empty()) return;
    ++framesWithBoxes;
    timeWithBoxes += lastFrame - began;
  });

  FingerPlayer player(game.Loop);
  for (auto _ : state) {
    ThePlayer::Get()->data.PowerCharges = 5;
    const int casts = ThePlayer::Get()->data.LifetimeCasts;
    player.PlayUntil(
        [casts] { return ThePlayer::Get()->data.LifetimeCasts > casts && FingerPlayer::IsHome(); });
  }
  state.counters["frame"] =
      benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
  state.counters["with_boxes"] = timeWithBoxes.count() / framesWithBoxes;
  state.counters["longest"] = longest;
}
BENCHMARK_CAPTURE(CastFrames, CastTen, "cast-ten")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, BeforeReset, "before-reset")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, LateGame, "late-game")->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
