/*
 * Answers how busy the player is by combining the stored game state with the screens, ads, device
 * prompts and press locks. IsFree is the common test and IsIdle adds the home state, while
 * IsAtHome is laxer about lessons. The state is only as good as the last TransitionTo.
 */
#include "shell/input/PlayerActivity.h"

#include "engine/device/DevicePresenter.h"
#include "shell/ads/AdManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

// A screen of the game, an ad, or what the device asks.
bool IsSomethingInFront() {
  const auto& device = DevicePresenter::Get();
  return qzCanvasManager::Get()->IsLive() || AdManager::Get()->InAdAsync || (device && device->IsShowing());
}

}  // namespace

// Looks at no state but the casting ones, so it can hold during OpeningBooty, where IsIdle
// doesn't.
bool PlayerActivity::IsFree() {
  return !IsSomethingInFront() && !qzInputModule::Get()->IsLocked() && !IsCasting();
}

bool PlayerActivity::IsIdle() {
  // The manager is checked first because CurrentState reads through it.
  return Get() && CurrentState() == GameState::ViewingHome && IsFree();
}

bool PlayerActivity::IsAtHome() {
  // Asks only for a running show, not for IsLocked: a lesson's lock or exclusive button doesn't
  // count against being at home.
  if (!Get() || IsSomethingInFront() || qzInputModule::Get()->IsShowRunning()) return false;
  return CurrentState() == GameState::ViewingHome || CurrentState() == GameState::MapSelectedReadyToRoar;
}

bool PlayerActivity::IsCasting() {
  return IsHookOut() || CurrentState() == GameState::FourthReelerPrestretch;
}

bool PlayerActivity::IsHookOut() {
  return CurrentState() == GameState::FourthReelerExpanding ||
         CurrentState() == GameState::FourthReelerRetracting;
}

}  // namespace omnira
