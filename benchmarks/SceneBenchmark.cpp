#include <benchmark/benchmark.h>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/Camera.h"
#include "engine/world/SceneDrawer.h"
#include "foundation/Prelude.h"
#include "scenes/IslandBackdrop.h"

namespace omnira {
namespace {

// The island as the player comes home to it, on the smallest phone and without a graphics card. It has 16 ms.
void DrawIsland(benchmark::State& state) {
  constexpr int Width = 750, Height = 1334;
  FrameLoop loop;
  Input::ResizeWindow({Width, Height});
  SceneObject::Create("Camera").Add<Camera>().Object().SetLocalPosition({0, 1.8f});
  BuildIslandBackdrop();
  SoftPainter painter(Width, Height);
  for (auto _ : state) {
    loop.Step(1.0 / 60);
    painter.Clear({});
    SceneDrawer::Draw(painter);
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
BENCHMARK(DrawIsland)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace omnira
