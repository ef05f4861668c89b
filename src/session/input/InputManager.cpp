/*
 * Turns what the finger does on the world and on the cast button into page swipes, loot trails,
 * taps and casts. OnStep carries one drag from press to release in drag_, and its mode decides
 * whether WorldPageManager or Trailer follows the finger and is told of the end. The cast button
 * comes in beside this through the handlers that OnCreated adds, and there the state from
 * PlayerActivity decides what a press means. Input locks and open screens can take the world away
 * from the finger, even in the middle of a swipe.
 */
#include "session/input/InputManager.h"

#include <algorithm>
#include <cmath>

#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/Trailer.h"
#include "cast/launch/CastButton.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "engine/device/DevicePresenter.h"
#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Collider.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Helpers.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/mailbox/MessageController.h"
#include "service/support/SupportGui.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Jukebox.h"
#include "shell/screens/Bossman.h"
#include "shell/widgets/OverchargeController.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/shop/ShopController.h"

namespace omnira {
namespace {

// Whether the finger that taps it goes on to collect what it passes over.
bool BeginsTrail(const SceneObject& tapped) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  if (!stats.MasterTrailEnabled()) return false;
  // Loot needs a PullableParent to begin a trail, while a pullable needs a further stat besides
  // the general one.
  const auto* item = tapped.Find<ActiveLootItem>();
  return (item && item->PullableParent) || (tapped.Find<ActivePullable>() && stats.AllowPullableCollector());
}

// A lesson or a screen counts on the page that it has found.
bool IsSwipeCutShort() {
  return Input::Cancelled() || qzInputModule::Get()->IsLocked() || qzCanvasManager::Get()->IsLive();
}

}  // namespace

void InputManager::OnCreated() {
  TheCastButton->Pressed.Add({this, &InputManager::CastButtonDown});
  TheCastButton->Released.Add({this, &InputManager::CastButtonUp});
}

void InputManager::OnStep() {
  // Each press starts with a clean drag, so a ban from the last one doesn't linger.
  if (Input::Pressed()) drag_ = {};
  if (drag_.Mode == DragMode::StandardWorldSwipe && IsSwipeCutShort()) {
    // Completing with 0 ends the swipe as if the finger hadn't moved. The ban then keeps the
    // finger, which may still be down, from starting another swipe before the next press.
    WorldPageManager::Get()->CompleteDrag(0);
    drag_ = {.IsForbidden = true};
  }
  if (WorldTakesFinger()) {
    if (Input::Pressed()) PressWorld();
    if (Input::Held() && !drag_.IsForbidden) FollowFinger();
  }
  // Stands outside the check above, so a swipe or trail is also brought to its end when the finger
  // is lifted over a screen.
  if (Input::Released()) LetGoOfWorld();
  OfferWayHome();
}

bool InputManager::WorldTakesFinger() {
  // While a single object is let through the lock, the world takes nothing here, not even Escape.
  // LetGoOfWorld taps that object on release.
  if (qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules) return false;
  // Comes before the question about the lock, so Escape still reaches the top screen while input
  // is locked.
  if (Input::Pressed(Key::Escape)) CloseTopScreen();
  if (qzInputModule::Get()->IsLocked()) return false;
  if (Pointer::IsOverWorld()) return true;
  // A pointer that is off the world breaks the row of corner taps, even without a press.
  cornerTaps_ = 0;
  return false;
}

void InputManager::CloseTopScreen() {
  // An ad lies above all screens.
  if (DevicePresenter::Get()->IsShowing()) return;
  const auto& screens = qzCanvasManager::Get()->CanvasStack;
  if (!screens.empty()) return screens.back()->MaybeEscapeClose();
  // With no screen on the stack Escape quits the game on Android, but not during a lock or while a
  // canvas lies below Bossman without being on the stack.
  const bool isBusy = qzInputModule::Get()->IsLocked() || Bossman::Get()->Object().FindBelow<qzCanvas>();
  if (Helpers::IsAndroid && !isBusy) FrameLoop::Get().Quit();
}

SceneObject* InputManager::GetPickedObject() {
  const Collider* touched = Collider::At(Input::Pointer());
  return touched ? &touched->Object() : nullptr;
}

void InputManager::PressWorld() {
  SceneObject* touched = GetPickedObject();
  if (auto* tappable = touched ? touched->Find<FingerTappable>() : nullptr) {
    if (BeginsTrail(*touched)) {
      drag_.Mode = DragMode::Collectiontrail;
      Trailer::Get()->BeginTrailing();
    } else {
      // What was tapped without beginning a trail holds the drag back, so a small slip of the
      // finger doesn't turn the tap into a swipe.
      drag_.IsForbidden = true;
    }
    tappable->Tap();
    cornerTaps_ = 0;
  }
  // Asked after the tap, because the tap may have opened a screen. A trail that has begun keeps
  // its mode, so it is still ended on release.
  if (qzCanvasManager::Get()->IsLive()) drag_.IsForbidden = true;
}

void InputManager::FollowFinger() {
  const float x = Input::Pointer().X;
  // In a window 750 wide the finger has to move more than 10 before it counts as a swipe.
  const float farEnough = Input::WindowSize().X / 75;
  if (drag_.Mode == DragMode::NotInDrag && drag_.HeldFrom && std::abs(x - *drag_.HeldFrom) > farEnough) {
    // The swipe is measured from here and not from HeldFrom, so the page starts at rest and
    // doesn't jump by the distance already covered.
    drag_.SwipedFrom = x;
    const GameState state = PlayerActivity::CurrentState();
    const bool isCameraTaken =
        state == GameState::FourthReelerPrestretch || state == GameState::DescendingToUnderworld;
    // The mode is chosen once. A drag that began while the camera was taken moves nothing until it
    // ends, even if the state changes meanwhile.
    drag_.Mode = isCameraTaken ? DragMode::PrestretchForbidden : DragMode::StandardWorldSwipe;
  }
  if (drag_.Mode == DragMode::StandardWorldSwipe) WorldPageManager::Get()->DragsOccuring(SwipedWay());
  if (drag_.Mode == DragMode::Collectiontrail) Trailer::Get()->CheckCollisions();
  // Set last, so the first held step only notes the place and a swipe can begin on a later one at
  // the earliest.
  if (!drag_.HeldFrom) drag_.HeldFrom = x;
}

float InputManager::SwipedWay() const {
  const float halfWindow = Input::WindowSize().X / 2;
  // Half a window is a full swipe. In a window 1000 wide, going from 600 to 350 gives -0.5, and
  // anything past 500 either way stays at 1 or -1.
  return std::clamp((Input::Pointer().X - drag_.SwipedFrom) / halfWindow, -1.f, 1.f);
}

void InputManager::ForceCompleteDrag() {
  if (drag_.Mode == DragMode::StandardWorldSwipe) WorldPageManager::Get()->CompleteDrag(SwipedWay());
  if (drag_.Mode == DragMode::Collectiontrail) Trailer::Get()->EndTrail();
  // If the finger is still down, the next held step notes a new starting place and a new swipe can
  // grow from there.
  drag_ = {};
}

void InputManager::LetGoOfWorld() {
  ForceCompleteDrag();
  CountCornerTap();

  SceneObject* allowed = qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules.Get();
  // The object must be under the finger at release. This is its only way to a tap here, since
  // WorldTakesFinger turns presses away while it is set.
  if (!allowed || GetPickedObject() != allowed || qzCanvasManager::Get()->IsLive()) return;
  if (auto* tappable = allowed->Find<FingerTappable>()) tappable->Tap();
}

// Tapping the upper left corner again and again opens the support screen.
void InputManager::CountCornerTap() {
  constexpr int TapsForSupport = 13;
  const Vec2 place = Input::Pointer(), window = Input::WindowSize();
  // Y grows upwards: in a window of 1000 by 2000 the corner is x below 200 and y above 1800. A
  // release elsewhere on the world neither counts nor starts the count again.
  if (place.X >= window.X * 0.2f || place.Y <= window.Y * 0.9f) return;
  if (++cornerTaps_ < TapsForSupport) return;
  cornerTaps_ = 0;
  SupportGui::Get()->ShowYourselfYouCoward();
}

void InputManager::CastButtonDown() {
  // Set before the early returns, so it tells of the button even when the press does nothing else.
  CastDownState = true;
  if (qzCanvasManager::Get()->IsLive()) return;
  const GameState state = PlayerActivity::CurrentState();
  const bool isHome = state == GameState::ViewingHome;
  if (isHome && ThirdTutorialScheduler::Get()->MaybeAdaptiveTutorialCattenball()) return;
  const bool wouldCast = isHome || state == GameState::MapSelectedReadyToRoar;
  // Mail holds up only a press that would begin a cast. Opening boxes and catching go on
  // regardless.
  if (wouldCast && MessageController::ComesBeforeCast()) {
    tween::PunchScale(&MessageController::Get()->MainButtonGroup->Object(), {1.5f, 1.5f, 1.5f}, 0.3f);
    MessageController::Get()->CallForReader();
    constexpr float UntilReadSeconds = 2;
    return CastButton::Get()->ProcRC("Check your mail!", UntilReadSeconds);
  }
  switch (state) {
    case GameState::ViewingHome:
    case GameState::MapSelectedReadyToRoar:
      return StartCast();
    case GameState::OpeningBooty:
      WorldPageManager::Get()->Repage(CatchController::Get()->PullablesCaught);
      return CastButton::Get()->HideCast();
    case GameState::FourthReelerExpanding:
      return FourthReeler::Get()->NotifyCatchAttempt();
    case GameState::FourthReelerRetracting:
      return FourthReeler::Get()->NotifySecondChanceCatchAttempt();
    default:
      return;
  }
}

void InputManager::StartCast() {
  SceneObject& button = TheCastButton->Object();
  // A killed tween leaves the scale wherever it was, so the button is set back to its full size by
  // hand.
  tween::Kill(&button);
  button.SetLocalScale(1);

  ThePlayer& player = *ThePlayer::Get();
  player.Flush();
  if (OverchargeController::Get()->HasChargeReady() || player.GetTopMap())
    return FourthReeler::Get()->RequestPrestetch();
  constexpr float SecondsPerVainPress = 2;
  // A press without a charge or a map isn't wholly in vain: a cooldown of 9 becomes 7.
  player.data.PowerChargeGenerationCooldown -= SecondsPerVainPress;
  CastButton::Get()->ProcRC("");
}

void InputManager::CastButtonUp() {
  CastDownState = false;
  FourthReeler& cast = *FourthReeler::Get();
  // The release matters only during the prestretch, and not for an instant cast, which doesn't
  // wait for the finger.
  if (cast.DoInstaCast || PlayerActivity::CurrentState() != GameState::FourthReelerPrestretch) return;
  // A touch that was cancelled isn't a decision to cast, so the prestretch is taken back.
  if (Input::Cancelled()) return cast.PrestretchAbort(false);
  cast.RequestExpandOut();
}

void InputManager::ShopClick() {
  ShopController::Get()->ClickedyClick();
}

void InputManager::PunchShopButton() {
  Jukebox::Get()->PlayRandom("ItemReceive", 0.15f, 0.1f);
  SwellPrestigeButton();
}

void InputManager::SwellPrestigeButton() {
  SceneObject& button = PrestigeButton->Object();
  // Only the way back is animated. Each call starts from 1.1, so quick repeats don't add up to an
  // ever larger button.
  button.SetLocalScale(1.1f);
  tween::ScaleTo(&button, 1, 0.05f).With(Ease::Linear);
}

// Not during a cast, which moves the camera itself.
void InputManager::OfferWayHome() {
  using enum GameState;
  const GameState state = PlayerActivity::CurrentState();
  const bool isFree = state == ViewingHome || state == MapSelectedReadyToRoar || state == OpeningBooty;
  HomeButton->Object().SetActive(isFree && !WorldPageManager::Get()->IsAtIsland());
}

void InputManager::GoHome() {
  WorldPageManager::Get()->SeekToIsland();
}

void InputManager::GoDarken() {
  FadeIn(*UIDarkener, 0.1f, 0.8f);
}

void InputManager::ReleaseUIDarkener() {
  // Brings a fade that is still running to its end first, so that two of them don't pull at the
  // same image. The object is switched off only after the new fade is done.
  tween::Complete(UIDarkener.Get());
  tween::FadeTo(UIDarkener.Get(), 0, 0.1f).OnEnd({this, [this] { UIDarkener->Object().SetActive(false); }});
}

void InputManager::SetButtonsForState() {
  CastButtonIcon->SetPicture("CastButton");
  for (Button* button : {TheCastButton.Get(), ShopButton.Get()}) button->SetInteractable(true);
}

}  // namespace omnira
