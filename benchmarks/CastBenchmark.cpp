#include <benchmark/benchmark.h>
#include <chrono>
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

// Whole casts, with the screens and errands between them. An average frame of them may take half a
// millisecond, and so may one of those in which the boxes are opened.
void CastFrames(benchmark::State& state, const char* readyState) {
  QuietGame game;
  game.Become(ReadyStates::Get(readyState));
  BlankPainter painter;
  int frames = 0, framesWithBoxes = 0;
  std::chrono::duration<double> timeWithBoxes{};
  auto lastFrame = std::chrono::steady_clock::now();
  game.Loop.Draw.push_back([&] {
    SceneDrawer::Draw(painter);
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
}
BENCHMARK_CAPTURE(CastFrames, CastTen, "cast-ten")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, BeforeReset, "before-reset")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, LateGame, "late-game")->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
