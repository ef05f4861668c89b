#include <benchmark/benchmark.h>
#include <chrono>
#include <fstream>
#include <functional>
#include <string>

#include "BlankPainter.h"
#include "CardStandIn.h"
#include "QuietGame.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "events/season/SeasonalEventControllerBase.h"
#include "scenes/ReadyStates.h"
#include "scenes/samples/ScreenSamples.h"

namespace omnira {
namespace {

using Clock = std::chrono::steady_clock;

// In the season, when saves are longest and every screen can be opened.
void BeginLateGame(QuietGame& game) {
  SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 14, 15));
  game.Become(ReadyStates::LateGame());
  for (int i = 0; i < 30; ++i) game.Frame();
}

double SecondsSince(Clock::time_point began) {
  return std::chrono::duration<double>(Clock::now() - began).count();
}

// The benchmark's time is the longest that `measure` answers, each screen in a late game of its own.
void FindSlowestScreen(benchmark::State& state,
                       const std::function<double(QuietGame&, const ScreenSample&)>& measure) {
  QuietGame game;
  for (auto _ : state) {
    double slowest = 0;
    for (const ScreenSample& sample : ScreenSamples::All()) {
      BeginLateGame(game);
      const double seconds = measure(game, sample);
      if (seconds < slowest) continue;
      slowest = seconds;
      state.SetLabel("slowest: " + std::string(sample.Name));
    }
    state.SetIterationTime(slowest);
  }
  SeasonalEventControllerBase::FollowDeviceCalendar();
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

// One replays an absence first, which has the limits of `ComeBack`. The others buy the shop nearly empty,
// whose opening is timed with its plain face.
bool IsMostlyPreparation(const ScreenSample& sample) {
  return sample.Name.starts_with("AwayGui") || sample.Name.starts_with("EventShopGui:");
}

template <class AnyPainter>
double TimeOpening(QuietGame& game, const ScreenSample& sample) {
  AnyPainter painter;
  SceneDrawer::Draw(painter);
  const Clock::time_point began = Clock::now();
  sample.Open();
  game.Frame();
  SceneDrawer::Draw(painter);
  return IsMostlyPreparation(sample) ? 0 : SecondsSince(began);
}

// The frame in which a screen is first opened and its texts are laid out has 8 ms; what a sample prepares
// counts with it. Run alone, it also tells the memory that they take, which has 150 MB.
void OpenEveryScreen(benchmark::State& state) {
  FindSlowestScreen(state, TimeOpening<BlankPainter>);
  state.counters["MB"] = MostMegabytesInUse();
}
BENCHMARK(OpenEveryScreen)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

// With the way of its pictures to the graphics card it has 16 ms.
void ShowEveryScreen(benchmark::State& state) {
  FindSlowestScreen(state, TimeOpening<CardStandIn>);
}
BENCHMARK(ShowEveryScreen)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

// Without a graphics card it has 12 ms.
void DrawEveryScreenOverAFullIsland(benchmark::State& state) {
  SoftPainter painter(750, 1334);
  const auto draw = [&] {
    painter.Clear({0, 0, 0, 1});
    SceneDrawer::Draw(painter);
    benchmark::DoNotOptimize(painter.Finish().data());
  };
  FindSlowestScreen(state, [&](QuietGame& game, const ScreenSample& sample) {
    sample.Open();
    for (int i = 0; i < 120; ++i) game.Frame();
    draw();
    constexpr int frames = 10;
    const Clock::time_point began = Clock::now();
    for (int i = 0; i < frames; ++i) draw();
    return SecondsSince(began) / frames;
  });
}
BENCHMARK(DrawEveryScreenOverAFullIsland)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
