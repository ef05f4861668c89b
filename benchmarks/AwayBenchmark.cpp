#include <benchmark/benchmark.h>

#include "QuietGame.h"
#include "engine/scene/Time.h"
#include "scenes/ReadyStates.h"
#include "session/clock/TimedEventController.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

// A late game in the first frame after so many hours, all of which count in full: a full house of pets that
// earn, come and go, 47 pieces of furniture at work and 10 projects. It has 16 ms, however long the absence;
// with all that lengthens it, 19 hours count.
void ComeBack(benchmark::State& state) {
  QuietGame game;
  for (auto _ : state) {
    state.PauseTiming();
    game.Become(ReadyStates::LateGame());
    BattlefieldFilter::Get()->RegisterPersistentEffect("Benchmark", "MaxAwayTimeFlat", 16);
    game.Loop.ToBackground();
    WallClock::Fix(WallClock::Now() + double(state.range(0)) * 3600);
    state.ResumeTiming();
    game.Loop.ToForeground();

    const AwaySummary& summary = TimedEventController::Get()->LastAwaySummary.value();
    if (summary.TotalGoldGenerated <= 0) state.SkipWithError("the pets earned nothing");
    state.counters["departures"] = double(summary.PetsDeparted.size());
  }
}
BENCHMARK(ComeBack)->Arg(3)->Arg(12)->Arg(19)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
