/*
 * Measures one step of the frame loop over a scene that is busy in three ways: components that
 * step, routines that resume in every frame, and tweens that never end. Building the scene lies
 * outside the timing.
 */
#include <benchmark/benchmark.h>

#include "engine/frame/FrameLoop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

class Bobbing : public Component {
 public:
  void OnStep() override {
    phase_ += Time::Delta();
    Object().SetLocalPosition({0, phase_});
  }
  void OnLateStep() override { benchmark::DoNotOptimize(Object().ToWorld()); }
  Routine Wander() {
    while (true) {
      // Hands control back until the next frame; without it this endless loop would never return.
      co_await NextFrame{};
      Object().SetLocalRotation(phase_);
    }
  }

 private:
  float phase_ = 0;
};

// A full island: 2,000 objects that step and ask for their place, 100 routines and 300 tweens.
void StepAFullScene(benchmark::State& state) {
  FrameLoop loop;
  for (int group = 0; group < 100; ++group) {
    SceneObject& parent = SceneObject::Create("Group");
    Bobbing& bobbing = parent.Add<Bobbing>();
    bobbing.Start(bobbing.Wander());
    // Counts from 1 because the parent bobs too: 1 + 19 objects in each of 100 groups make 2,000,
    // and three tweens a group make 300.
    for (int i = 1; i < 20; ++i) SceneObject::Create("Object", &parent).Add<Bobbing>();
    tween::MoveLocalTo(&parent, {100, 100}, 1).Loop(ForEver, LoopKind::BackAndForth);
    tween::ScaleTo(&parent, 2, 1).Loop(ForEver, LoopKind::BackAndForth);
    tween::TurnBy(&parent, 360, 1).Loop(ForEver).With(Ease::InOutBack);
  }
  for (auto _ : state) loop.Step(1.0 / 60);
}
BENCHMARK(StepAFullScene)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace engine
