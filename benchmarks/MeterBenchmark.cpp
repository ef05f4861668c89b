#include <benchmark/benchmark.h>

#include "BlankPainter.h"
#include "QuietGame.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/world/SceneDrawer.h"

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
  const QuietGame game;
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
}
BENCHMARK(MeterFrame)->Arg(0)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace omnira
