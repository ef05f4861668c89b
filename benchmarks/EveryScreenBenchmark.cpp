#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <string>

#include "BlankPainter.h"
#include "QuietGame.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/ReadyStates.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {
namespace {

void BeginLateGame(QuietGame& game) {
  game.Become(ReadyStates::LateGame());
  for (int i = 0; i < 30; ++i) game.Frame();
}

// Since the program began.
double MostMegabytesInUse() {
  std::ifstream status("/proc/self/status");
  std::string word;
  while (status >> word && word != "VmHWM:") continue;
  double kilobytes = 0;
  status >> kilobytes;
  return kilobytes / 1024;
}

// The frame in which a screen is first opened has 8 ms; what a sample prepares counts with it. Run alone, it
// also tells the memory that they take, which has 150 MB.
void OpenEveryScreen(benchmark::State& state) {
  using Clock = std::chrono::steady_clock;
  QuietGame game;
  BlankPainter painter;
  for (auto _ : state) {
    double slowest = 0;
    for (const ScreenSample& sample : ScreenSamples::All()) {
      // That one replays an absence before it opens.
      if (sample.Name.starts_with("AwayGui")) continue;
      BeginLateGame(game);
      const Clock::time_point began = Clock::now();
      sample.Open();
      game.Frame();
      const double seconds = std::chrono::duration<double>(Clock::now() - began).count();
      SceneDrawer::Draw(painter);
      if (seconds < slowest) continue;
      slowest = seconds;
      state.SetLabel("slowest: " + std::string(sample.Name));
    }
    state.SetIterationTime(slowest);
  }
  state.counters["MB"] = MostMegabytesInUse();
}
BENCHMARK(OpenEveryScreen)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

// Without a graphics card it has 12 ms.
void DrawAScreenOverAFullIsland(benchmark::State& state) {
  QuietGame game;
  BeginLateGame(game);
  ScreenSamples::Named("SimpleShop").Open();
  for (int i = 0; i < 120; ++i) game.Frame();
  SoftPainter painter(750, 1334);
  for (auto _ : state) {
    painter.Clear({0, 0, 0, 1});
    SceneDrawer::Draw(painter);
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
BENCHMARK(DrawAScreenOverAFullIsland)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace omnira
