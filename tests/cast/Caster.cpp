/*
 * Plays one whole cast with a simulated finger: it launches the hook, taps when something can be
 * caught, gets through the shop and opens what was hooked. The stages are built on WaitUntil,
 * whose condition often acts as well as asks, and the state of the game tells when a stage is
 * over. Their order matters, as each begins in the state where the one before ends. A hook that
 * doesn't fly, or a wait that lasts too long, throws.
 */
#include "cast/Caster.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "FingerPlayerEyes.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "focus/maps/SingularMapSelector.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "upgrades/cards/ShopOptionPanel.h"
#include "upgrades/shop/CurrencyButton.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

namespace {

GameState State() {
  return PlayerActivity::CurrentState();
}

bool IsHome() {
  return State() == GameState::ViewingHome;
}

// A lesson waits for the finger.
bool IsFrozen() {
  return Time::Scale() < 0.01f;
}

// A hook that comes back with something on it takes nothing more. Otherwise one occupant that
// isn't clutched yet and has the hook in its range is enough.
bool IsOverCatch() {
  const FourthReeler& cast = *FourthReeler::Get();
  if (PlayerActivity::CurrentState() == GameState::FourthReelerRetracting && cast.HasHooked()) return false;
  return std::ranges::any_of(ColumnObserver::Get()->GoodOccupants, [&](const auto& node) {
    return !node->Target->Clutched && node->IsInRangeOfHookAtYPos(cast.CurrentYValue, 0);
  });
}

// Being in the window isn't enough: the collider found at the object's position has to be its own,
// or the tap would go to another one.
bool IsWithinReach(const SceneObject& object) {
  if (!Eyes::IsInWindow(object)) return false;
  const Collider* touched = Collider::At(Camera::Get()->ToWindow(object.Position()));
  return touched && &touched->Object() == &object;
}

// An item of an open box before the next box.
const SceneObject* FindTappable() {
  for (const auto& box : CatchController::Get()->PullablesCaught) {
    if (!box) continue;
    for (const auto& item : box->Guts)
      if (item && !item->Handled && IsWithinReach(item->Object())) return &item->Object();
    if (Eyes::IsUntouched(box->Object()) && IsWithinReach(box->Object())) return &box->Object();
  }
  return nullptr;
}

}  // namespace

void Caster::Cast() {
  Launch();
  Fly();
  GetThroughShop();
  // What hung on the hook already comes up below a hooked shop.
  WaitUntil([] { return IsHome() || State() == GameState::OpeningBooty; }, "what was hooked");
  if (!IsHome()) OpenBoxes();
  // Once more for a shop that is shown after the boxes. If there is none, this returns without a
  // frame.
  GetThroughShop();
}

void Caster::GetThroughShop() {
  // Asks again before each tap, since the one before may have closed the shop or disabled the
  // button.
  const auto tapIfPossible = [this](Button& button) {
    if (SimpleShop::IsOpen() && button.Interactable() && finger_.Reaches(button.Object()))
      finger_.Tap(button.Object());
  };
  WaitUntil(
      [&] {
        // A shop that is no longer open may still be shown, and the wait goes on until it is gone.
        if (!SimpleShop::IsOpen()) return !SimpleShop::IsShown();
        finger_.Wait(0.6);
        const SimpleShop& shop = *SimpleShop::Get();
        // While a lesson allows a single button, that one is tapped and the round ends, so the
        // next looks at the shop afresh.
        if (const Ref<SceneObject> only = qzInputModule::Get()->TutorialExclusiveButton) {
          finger_.Tap(*only);
          return false;
        }
        // Leaving is tried before buying. If this tap closes the shop, tapIfPossible skips the
        // cards and the launcher below.
        if (!shop.KeepsPlayerIn()) tapIfPossible(*shop.CloseButton);
        for (const Ref<ShopOptionPanel>& card : shop.Cards->LiveCards)
          if (card) tapIfPossible(*card->PurchaseButton);
        tapIfPossible(*shop.Launcher->LauncherQualityButton->PurchaseButton);
        return false;
      },
      "the shop to close");
}

void Caster::Step() {
  loop_.Step(1.0 / 60);
}

void Caster::WaitUntil(const std::function<bool()>& holds, std::string_view what) {
  // 3600 steps of 1/60 s are a minute of the game. The condition is asked before the first step,
  // so what holds already costs no frame. Steps that the condition takes itself, as through Tap,
  // aren't counted.
  constexpr int Patience = 60 * 60;
  for (int waited = 0; !holds(); ++waited) {
    if (waited > Patience) throw std::runtime_error("waited in vain for " + std::string(what));
    Step();
  }
}

void Caster::WaitForMark() {
  const FourthReeler& cast = *FourthReeler::Get();
  constexpr float FingerTakes = 1;  // in which the line and the marker meet
  WaitUntil(
      [&] {
        // If the stretching has ended by itself, there is nothing to wait for; Launch then tells
        // by the state whether the hook flies.
        if (State() != GameState::FourthReelerPrestretch) return true;
        // The sign matters: with the marker at 5, a line at 4.5 ends the wait, and so does one at
        // 7, which gives -2. A frame that jumps over the marker is noticed that way.
        const float distance = cast.Aim->MarkerY() - cast.CurrentYValue;
        return distance < FingerTakes || IsFrozen();
      },
      "the marker");
}

void Caster::PressOverCatch() {
  // A frozen lesson gets its tap even with nothing in range, since it goes on only with the
  // finger.
  if (IsOverCatch() || IsFrozen()) finger_.Tap(InputManager::Get()->TheCastButton->Object());
}

// Tells whether something was found to tap. Tap itself may still hold back.
bool Caster::TapNextInCatch() {
  const SceneObject* next = FindTappable();
  if (next) Tap(*next);
  return next;
}

void Caster::Launch() {
  finger_.Press("TheCastButton");
  WaitForMark();
  finger_.Release();
  if (State() != GameState::FourthReelerExpanding) throw std::runtime_error("the hook didn't fly");
}

void Caster::Fly() {
  const auto isBack = [] { return IsHome() || State() == GameState::OpeningBooty || SimpleShop::IsOpen(); };
  WaitUntil(
      [&] {
        if (!isBack()) PressOverCatch();
        // Asked again after the tap, which may have taken frames in which the hook came back.
        return isBack();
      },
      "the hook");
  // Adds one unless the flight ended at home, so an open shop counts as a catch like booty does.
  Catches += !IsHome();
}

void Caster::OpenBoxes() {
  WaitUntil(
      [&] {
        if (EggHatchAnimator::IsShown()) HatchEgg();
        if (SingularMapSelector::IsShown()) finger_.Tap(SingularMapSelector::Get()->AffirmButton->Object());
        TapNextInCatch();
        return IsHome();
      },
      "the last box");
}

void Caster::HatchEgg() {
  while (EggHatchAnimator::Get()->CurrentProgress < EggHatchAnimator::TargetProgress)
    finger_.Tap("EggButton");
  finger_.Tap("EggHatchAnimator/PlaceButton");
  finger_.Wait(0.2);
}

// Taps an object of the world by its place in the window. The pointer moves there a frame ahead,
// so that Pointer::Over answers for the new place; if something is under it there, the press is
// left out. Press and release get a frame each, so that the game sees both.
void Caster::Tap(const SceneObject& object) {
  Input::MovePointer(Camera::Get()->ToWindow(object.Position()));
  Step();
  if (Pointer::Over()) return;
  Input::PressPointer();
  Step();
  Input::ReleasePointer();
  Step();
}

}  // namespace omnira
