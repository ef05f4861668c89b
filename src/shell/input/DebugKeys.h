#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class DebugKeyState : int { None = 0, Semi = 1, Full = 2 };

// What the keys do that `DeveloperKeys` lets through: gifts, forced states, screens to try out, other speeds.
class DebugKeys final : public Manager<DebugKeys> {
 public:
  // Any other one puts the developers' own players among the saves.
  omnira::DebugKeyState DebugKeyState = omnira::DebugKeyState::None;

  void OnStep() override;
};

}  // namespace omnira
