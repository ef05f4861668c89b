#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// Something new makes itself noticed: it ducks, stretches, and hops.
//
//   SimpleSwell{.SwellScale = {1.4f, 1.8f, 1}}.Swellergize(text->Object());
struct SimpleSwell {
  float jumpMagnitude = 1.5f;
  float anticipationTime = 0.1f;
  Vec3 anticipationScale{1, 0.9f, 1};
  Vec3 SwellScale{1, 1.5f, 1};
  Vec3 homeScale{1, 1, 1};

  void Swellergize(SceneObject& object, float delay = 0, float extraJumpDelay = 0.3f) const;
};

}  // namespace omnira
