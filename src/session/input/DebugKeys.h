#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// What the keys do that `DeveloperKeys` lets through: gifts, forced states, screens to try out, other speeds.
class DebugKeys final : public Manager<DebugKeys> {
 public:
  void OnStep() override;
};

}  // namespace omnira
