#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// The sweep of a sonar that was hit: it finds new waiters.
class SonarEffect final : public Component {
 public:
  // On its node, for as long as it takes.
  static void DoScan(SceneObject& node);
};

}  // namespace omnira
