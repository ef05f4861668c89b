#pragma once

#include <algorithm>

#include "columns/combos/CombinedLootDisplay.h"
#include "engine/scene/Random.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// How a gain flies over the screen to where it is kept: it swings out first, a little or far, and fades as it
// arrives.
template <class Look>
Tween FlyHome(SceneObject& object, Look& look, Vec3 swing, Vec3 home) {
  Random& random = Random::Looks();
  const float seconds = random.Range(0.5f, 1.0f);
  Vec3 wayOut = object.Position() + swing * random.Range(2.1f, 16.4f);
  wayOut.X = std::clamp(wayOut.X, -3.2f, 3.2f);  // still in sight
  wayOut.Y = std::clamp(wayOut.Y, -6.0f, 6.0f);
  tween::FadeTo(&look, 0, 0.1f * seconds).With(Ease::InQuad).Delay(0.9f * seconds);
  const Vec3 path[] = {wayOut, home};
  return tween::MoveAlong(&object, path, seconds).With(CombinedLootDisplay::ItemEaseCurve);
}

}  // namespace omnira
