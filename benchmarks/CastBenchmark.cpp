#include <benchmark/benchmark.h>

#include "BlankPainter.h"
#include "QuietGame.h"
#include "cast/Caster.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/ReadyStates.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

void GoOnAs(const char* readyState, QuietGame& game) {
  ThePlayer& player = *ThePlayer::Get();
  player.data = ReadyStates::Get(readyState);
  game.Frame();  // newer than the new player
  player.ForceFlush(false);
  Scenes::Load("MainScene");
  game.Frame();
}

// Whole casts, from the press of the button until the last item is collected. An average frame of them may
// take half a millisecond.
void CastFrames(benchmark::State& state, const char* readyState) {
  QuietGame game;
  GoOnAs(readyState, game);
  BlankPainter painter;
  int frames = 0;
  game.Loop.Draw.push_back([&] {
    SceneDrawer::Draw(painter);
    ++frames;
  });

  Caster caster(game.Loop);
  for (auto _ : state) {
    ThePlayer::Get()->data.PowerCharges = 5;
    caster.Cast();
  }
  state.counters["frame"] =
      benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK_CAPTURE(CastFrames, CastTen, "cast-ten")->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, BeforeReset, "before-reset")->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, LateGame, "late-game")->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
