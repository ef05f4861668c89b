#include "shell/input/PlayerActivity.h"

#include "engine/device/DevicePresenter.h"
#include "shell/ads/AdManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

bool IsDeviceInFront() {
  const auto& device = DevicePresenter::Get();
  return AdManager::Get()->InAdAsync || (device && device->IsShowing());
}

}  // namespace

bool PlayerActivity::IsFree() {
  return !qzCanvasManager::Get()->IsLive() && !qzInputModule::Get()->IsLocked() && !IsDeviceInFront() &&
         !IsCasting();
}

bool PlayerActivity::IsIdle() {
  return Get() && CurrentState() == GameState::ViewingHome && IsFree();
}

bool PlayerActivity::IsCasting() {
  return IsHookOut() || CurrentState() == GameState::FourthReelerPrestretch;
}

bool PlayerActivity::IsHookOut() {
  return CurrentState() == GameState::FourthReelerExpanding ||
         CurrentState() == GameState::FourthReelerRetracting;
}

}  // namespace omnira
