#include <benchmark/benchmark.h>

#include "QuietGame.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/screens/Bossman.h"

namespace omnira {
namespace {

// Until all that moves at the start has come to rest.
void Settle(QuietGame& game) {
  for (int i = 0; i < 60; ++i) game.Frame();
}

// A frame in which nothing changes. All that is stepped has 100 us, drawing apart.
void StepTheHomeView(benchmark::State& state) {
  QuietGame game;
  Settle(game);
  for (auto _ : state) game.Frame();
}
BENCHMARK(StepTheHomeView)->Unit(benchmark::kMicrosecond);

// The frame of the press that opens a screen for the first time.
void OpenAScreen(benchmark::State& state) {
  QuietGame game;
  Settle(game);
  for (auto _ : state) {
    auto& box = Bossman::Get()->GenerateUIFromTemplate<MessageBox>();
    box.Show().Execute();
    game.Frame();
    state.PauseTiming();
    qzCanvasManager::Get()->UnmanageCanvas(box);
    box.Object().Destroy();
    game.Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(OpenAScreen)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace omnira
