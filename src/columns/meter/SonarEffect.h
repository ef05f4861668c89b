#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

// The sweep of a sonar that was hit: it finds new waiters.
class SonarEffect {
 public:
  // Seen on its node. What it finds comes even if the cast ends meanwhile.
  static void DoScan(SceneObject& node);
};

}  // namespace omnira
