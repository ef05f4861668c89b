/*
 * Times whole frames of a crowded scene, from the step of the game loop to the finished pixels,
 * all painted in software. The scene is built once ahead of the timed loop, so its setup doesn't
 * count.
 */
#include <benchmark/benchmark.h>

#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Particles.h"
#include "engine/world/SceneDrawer.h"

namespace engine {
namespace {

// A party of thirty pets on the smallest window, with confetti and four rare boxes that glow.
void PartyFrame(benchmark::State& state) {
  constexpr Vec2 Window{750, 1334};
  FrameLoop loop;
  Input::ResizeWindow(Window);
  SceneObject::Create("Camera").Add<Camera>();
  for (int pet = 0; pet < 30; ++pet) {
    auto& figure = Figure::Create("Pet", "Pet_Egghog", nullptr);
    figure.Object().SetLocalScale(0.5f);
    // Six pets to a row, by remainder and whole division: pet 0 stands at (-3, -4), and pet 29, in
    // column 5 of row 4, at (3, 2.4).
    figure.Object().SetLocalPosition({float(pet % 6) * 1.2f - 3, float(pet / 6) * 1.6f - 4});
    figure.Play("DanceClip");
  }
  Particles::Create("PartyParticles", nullptr).Object().SetLocalScale(13);
  for (int box = 0; box < 4; ++box) {
    for (const char* effect : {"BackRarityParticles", "FrontRarityParticles"})
      Particles::Create(effect, nullptr).Object().SetLocalPosition({float(box) * 2 - 3, -5});
  }
  SoftPainter painter(int(Window.X), int(Window.Y));
  for (auto _ : state) {
    loop.Step(1.0 / 60);
    painter.Clear(Color::Hex(0x3FA3CF));
    SceneDrawer::Draw(painter);
    // Without a use of the pixels the compiler would be free to drop work that leads to them.
    benchmark::DoNotOptimize(painter.Finish().data());
  }
}
// Wall time, since the processor time of this thread would leave out work done on others.
BENCHMARK(PartyFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace engine
