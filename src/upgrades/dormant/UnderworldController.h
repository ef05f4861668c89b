#pragma once

#include "engine/scene/Geometry.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "shell/input/FingerTappable.h"

namespace omnira {

// A cave far below the island, with three boards: the switchboard, research and engineering. Only a descent
// of the hook leads there.
class UnderworldController final : public Manager<UnderworldController> {
 public:
  static constexpr Vec2 Middle{-100, -1000};

  Ref<FingerTappable> SwitchboardWS, ResearchWS, EngineeringWS;

  // The scene has none until somebody asks.
  static UnderworldController* Get();

  void OnCreated() override;
};

}  // namespace omnira
