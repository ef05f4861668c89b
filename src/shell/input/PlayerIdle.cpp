#include "shell/input/PlayerIdle.h"

#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

bool IsPlayerIdle() {
  return !qzCanvasManager::Get()->IsLive() && !qzInputModule::Get()->IsLocked() &&
         InputManager::Get()->CurrentState == GameState::ViewingHome;
}

}  // namespace omnira
