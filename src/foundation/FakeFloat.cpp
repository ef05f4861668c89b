/*
 * Sets roll and position afresh from noise on each step, keeping only the local Z. The random seed
 * shifts the noise coordinates, so that objects which start together don't sway alike.
 */
#include "foundation/FakeFloat.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace omnira {

void FakeFloat::OnFirstRun() {
  seed_ = float(Random::Looks().Range(1, 100'000));
}

void FakeFloat::OnStep() {
  const auto time = float(Time::SinceSceneLoad());
  const auto turbulence = [](float x, float y, float magnitude) {
    return (Random::Noise(x, y) - 0.5f) * magnitude;
  };
  // Twice the seed keeps the sideways drift from following the bobbing.
  const float height = (seed_ - time) * BobRate, side = (2 * seed_ - time) * BobRate;

  SceneObject& object = Object();
  object.SetLocalRotation(turbulence((seed_ + time) * RollRate, seed_ + time * RollRate, RollMag));
  object.SetLocalPosition(
      {turbulence(side, side, XMag), turbulence(height, height, BobMag), object.LocalPosition().Z});
}

}  // namespace omnira
