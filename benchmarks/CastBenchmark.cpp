#include <benchmark/benchmark.h>

#include "BlankPainter.h"
#include "FingerPlayer.h"
#include "QuietGame.h"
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

// Whole casts, with the screens and errands between them. An average frame of them may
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

  FingerPlayer player(game.Loop);
  for (auto _ : state) {
    ThePlayer::Get()->data.PowerCharges = 5;
    const int casts = ThePlayer::Get()->data.LifetimeCasts;
    player.PlayUntil(
        [casts] { return ThePlayer::Get()->data.LifetimeCasts > casts && FingerPlayer::IsHome(); });
  }
  state.counters["frame"] =
      benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK_CAPTURE(CastFrames, CastTen, "cast-ten")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, BeforeReset, "before-reset")->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, LateGame, "late-game")->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
