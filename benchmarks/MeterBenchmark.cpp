#include <benchmark/benchmark.h>
#include <filesystem>

#include "BlankPainter.h"
#include "columns/ColumnObserver.h"
#include "columns/WreckColumnProvider.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/KeyFiles.h"
#include "engine/world/SceneDrawer.h"
#include "scenes/AllScenes.h"
#include "state/SaveGameManager.h"

namespace omnira {
namespace {

constexpr int Nodes = 40;

void FillColumn(int from, int range) {
  auto& nodes = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  nodes.clear();
  for (int i = 0; i < Nodes; ++i)
    nodes.emplace_back(std::make_shared<ColumnOccupant>())
        ->InitToDepthBasedRandom(float(from + range * i / Nodes));
}

// The depth meter with a full column while the hook flies, from so many metres on, and the walk through the
// scene around it. A cast may take half a millisecond of a frame.
void MeterFrame(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / "omnira-meter";
  KeyFiles::Open(folder, {"save", "settings"});
  const auto sink = Log::SetSink([](Log::Level, std::string_view) {});
  {
    FrameLoop loop({.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9});
    RegisterAllScenes();
    Scenes::Load("MainScene");
    loop.Step(1.0 / 60);

    constexpr int Range = 1000;
    ColumnObserver& meter = *ColumnObserver::Get();
    WreckColumn& column = WreckColumnProvider::Get()->GetActiveWreckColumn();
    const auto start = float(state.range(0)), end = start + Range;
    FillColumn(int(start), 2 * Range);
    float depth = end;
    BlankPainter painter;
    for (auto _ : state) {
      if (++depth > end) {
        depth = start;
        meter.PrepareForNewCastAndFadeInButDontOccupant(nullptr);
        meter.CurrentDepthRange = Range;
        meter.BeginExhibition();
      }
      meter.SetProgression(depth);
      meter.NotifyMoversOfDistanceChange(1, depth + Range / 2, {});
      meter.CheckStattacos(600);
      meter.UpdateOutOfRangeHinter(int(end));
      column.OnStep();
      meter.OnLateStep();
      SceneDrawer::Draw(painter);
    }
    SaveGameManager::Get()->FinishSaving();
  }
  Log::SetSink(sink);
  std::filesystem::remove_all(folder);
}
BENCHMARK(MeterFrame)->Arg(0)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace omnira
