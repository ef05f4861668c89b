#include <benchmark/benchmark.h>

#include "CardStandIn.h"
#include "FingerPlayer.h"
#include "QuietGame.h"
#include "engine/scene/Time.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/ReadyStates.h"

namespace omnira {
namespace {

// All furniture, and a full house of pets that have begun to walk.
void FillIsland(QuietGame& game) {
  game.Become(ReadyStates::LateGame());
  for (int i = 0; i < 5 * 60; ++i) game.Frame();
}

// Has 200 us, drawing apart.
void StepAFullIsland(benchmark::State& state) {
  QuietGame game;
  FillIsland(game);
  for (auto _ : state) game.Frame();
}
BENCHMARK(StepAFullIsland)->Iterations(3600)->Unit(benchmark::kMicrosecond);

// Without a graphics card it has 10 ms.
void DrawAFullIsland(benchmark::State& state) {
  QuietGame game;
  FillIsland(game);
  SoftPainter painter(750, 1334);
  for (auto _ : state) {
    painter.Clear({});
    SceneDrawer::Draw(painter);
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
BENCHMARK(DrawAFullIsland)->Unit(benchmark::kMillisecond)->UseRealTime();

// On the graphics card the island has 90 MB, and 160 MB after ten minutes with a finger.
void ShowAFullIsland(benchmark::State& state) {
  QuietGame game;
  FillIsland(game);
  CardStandIn card;
  const auto draw = [&] {
    SceneDrawer::Draw(card);
    card.EndFrame();
  };
  draw();
  state.counters["MB"] = card.Megabytes();
  game.Loop.Draw.push_back(draw);
  FingerPlayer player(game.Loop);
  for (auto _ : state) {
    const double end = Time::Real() + 600;
    player.PlayUntil([&] { return Time::Real() > end; });
  }
  game.Loop.Draw.pop_back();
  state.counters["MB after ten minutes"] = card.Megabytes();
}
BENCHMARK(ShowAFullIsland)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace omnira
