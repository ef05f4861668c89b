/*
 * Tells whether something may come up by itself, from the open screens, the press locks, ads,
 * device prompts and the phase of the reeler. IsPlayerIdle adds that the game is at home.
 */
#include "shell/input/PlayerIdle.h"

#include "cast/launch/FourthReeler.h"
#include "engine/device/DevicePresenter.h"
#include "events/ads/AdManager.h"
#include "shell/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

// Counts a running ad too, unlike the function of the same name in qzInputModule.cpp.
bool IsDeviceInFront() {
  const auto& device = DevicePresenter::Get();
  return AdManager::Get()->InAdAsync || (device && device->IsShowing());
}

}  // namespace

bool IsPlayerFree() {
  return !qzCanvasManager::Get()->IsLive() && !qzInputModule::Get()->IsLocked() && !IsDeviceInFront() &&
         FourthReeler::Get()->CurrentPhase == FourthReelerPhase::Idle;
}

bool IsPlayerIdle() {
  const auto& input = InputManager::Get();
  // Without an input manager the answer is no, and the other managers aren't asked.
  return input && input->CurrentState == GameState::ViewingHome && IsPlayerFree();
}

}  // namespace omnira
