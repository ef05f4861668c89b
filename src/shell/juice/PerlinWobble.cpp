/*
 * Places the object anew in each step from home_, noise and the offsets, so no error adds up and a
 * position set by others is overwritten.
 */
#include "shell/juice/PerlinWobble.h"

#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace omnira {

void PerlinWobble::OnFirstRun() {
  home_ = Object().LocalPosition();
  seed_ = Random::Looks().Range(0.f, 1000.f);
}

void PerlinWobble::OnStep() {
  const float place = perlinTime * (seed_ + float(Time::SinceSceneLoad()));
  // Noise of 0.5 means no shift; 1 shifts by half the magnitude.
  const Vec3 way{(Random::Noise(place, 0) - 0.5f) * xPostMod, (Random::Noise(0, place) - 0.5f) * yPostMod};
  Object().SetLocalPosition(home_ + way * (perlinMagnitude * perlinMagMulti) + Offset + DioramaOffset);
}

}  // namespace omnira
