#include <benchmark/benchmark.h>
#include <filesystem>

#include "BlankPainter.h"
#include "cast/Caster.h"
#include "engine/input/Input.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/KeyFiles.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/AllScenes.h"
#include "scenes/ReadyStates.h"
#include "state/SaveGameManager.h"
#include "state/ThePlayer.h"

namespace omnira {
namespace {

void StartWith(const char* readyState, FrameLoop& loop) {
  constexpr double FrameSeconds = 1.0 / 60;
  Scenes::Load("MainScene");
  loop.Step(FrameSeconds);
  ThePlayer& player = *ThePlayer::Get();
  player.data = ReadyStates::Get(readyState);
  loop.Step(FrameSeconds);  // newer than the new player
  player.ForceFlush(false);
  Scenes::Load("MainScene");
  loop.Step(FrameSeconds);
}

// Whole casts, from the press of the button until the last item is collected. An average frame of them may
// take half a millisecond.
void CastFrames(benchmark::State& state, const char* readyState) {
  const auto folder = std::filesystem::temp_directory_path() / "omnira-casts";
  KeyFiles::Open(folder, {"save", "settings"});
  const auto sink = Log::SetSink([](Log::Level, std::string_view) {});
  {
    FrameLoop loop({.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9});
    Input::ResizeWindow({750, 1334});
    RegisterAllScenes();
    StartWith(readyState, loop);
    BlankPainter painter;
    int frames = 0;
    loop.Draw.push_back([&] {
      SceneDrawer::Draw(painter);
      ++frames;
    });

    Caster caster(loop);
    for (auto _ : state) {
      ThePlayer::Get()->data.PowerCharges = 5;
      caster.Cast();
    }
    state.counters["frame"] =
        benchmark::Counter(frames, benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
    SaveGameManager::Get()->FinishSaving();
  }
  Log::SetSink(sink);
  std::filesystem::remove_all(folder);
}
BENCHMARK_CAPTURE(CastFrames, CastTen, "cast-ten")->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, BeforeReset, "before-reset")->Iterations(100)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(CastFrames, LateGame, "late-game")->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace omnira
