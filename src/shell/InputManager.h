#pragma once

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "shell/GameState.h"

namespace omnira {

// Turns presses, swipes and keys into what the game does, depending on its state.
class InputManager : public Manager<InputManager> {
 public:
  GameState CurrentState = GameState::ViewingHome;
};

}  // namespace omnira
