/*
 * Passes the name of each input action to NotBuilt. TransitionTo() alone also changes state: it
 * takes over newState in CurrentState.
 */
#include "shell/InputManager.h"

#include "foundation/NotBuilt.h"

namespace omnira {

// The second argument is unnamed because nothing here depends on it. The state is taken over even
// if it is the current one.
void InputManager::TransitionTo(GameState newState, bool) {
  NotBuilt("InputManager::TransitionTo");
  CurrentState = newState;
}
void InputManager::CastButtonDown() {
  NotBuilt("InputManager::CastButtonDown");
}
void InputManager::CastButtonUp() {
  NotBuilt("InputManager::CastButtonUp");
}
void InputManager::PunchShopButton() {
  NotBuilt("InputManager::PunchShopButton");
}
void InputManager::GoHome() {
  NotBuilt("InputManager::GoHome");
}
void InputManager::GoDarken() {
  NotBuilt("InputManager::GoDarken");
}
void InputManager::ReleaseUIDarkener() {
  NotBuilt("InputManager::ReleaseUIDarkener");
}
void InputManager::SetButtonsForState() {
  NotBuilt("InputManager::SetButtonsForState");
}

}  // namespace omnira
