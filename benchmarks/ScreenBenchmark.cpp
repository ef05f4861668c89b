/*
 * Measures the widget kit's layout in three ways: made and destroyed, stepped at rest, and painted
 * in software. Each benchmark has a FullCanvas of its own, which has already stepped once before
 * the timing begins.
 */
#include <benchmark/benchmark.h>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/world/SceneDrawer.h"

namespace engine {

namespace {

constexpr Vec2 SmallWindow{750, 1334};

// Everything that the kit has, on one canvas, while nothing changes.
class FullCanvas {
 public:
  FullCanvas() {
    Input::ResizeWindow(SmallWindow);
    Input::MovePointer(SmallWindow * 0.5f);
    // The canvas has nearly the window's shape: 888 / 750 and 1579 / 1334 are both about 1.184.
    Layouts::Make("WidgetKit", &Canvas::Create("Canvas", {888, 1579}).Object());
    Loop.Step(0);
  }
  // As a member it exists before the constructor's body, which creates objects and steps it.
  FrameLoop Loop;
};

void MakeAScreen(benchmark::State& state) {
  FullCanvas canvas;
  for (auto _ : state) {
    Layouts::Make("WidgetKit", nullptr).Destroy();
    // Counts towards the cost of a screen, but lets no time pass.
    canvas.Loop.Step(0);
  }
}
BENCHMARK(MakeAScreen)->Unit(benchmark::kMicrosecond);

void StepACanvasAtRest(benchmark::State& state) {
  FullCanvas canvas;
  for (auto _ : state) canvas.Loop.Step(1.0 / 60);
}
BENCHMARK(StepACanvasAtRest)->Unit(benchmark::kMicrosecond);

void DrawACanvas(benchmark::State& state) {
  const FullCanvas canvas;
  SoftPainter painter(int(SmallWindow.X), int(SmallWindow.Y));
  for (auto _ : state) {
    painter.Clear(Color::Hex(0x3FA3CF));
    SceneDrawer::Draw(painter);
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
BENCHMARK(DrawACanvas)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

}  // namespace engine
