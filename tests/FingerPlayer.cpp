#include "FingerPlayer.h"

#include <algorithm>
#include <stdexcept>

#include "ScreenChecks.h"
#include "engine/device/DevicePresenter.h"
#include "engine/input/Input.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/MessageController.h"
#include "pets/island/IslandManager.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/InputManager.h"
#include "shell/input/WorldSpaceButton.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvas.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// On this screen, that button is pressed whenever it can be, so often at most; the first that fits wins. A
// button goes by its own name or its parent's. When none is left, the screen is.
struct Habit {
  std::string_view Screen, Button;
  int MostPresses;
};

constexpr Habit Habits[] = {
    {"TutorialUI", "ContinueButton", 99},
    {"YesNoBox", "AffirmButton", 9},
    {"MessageTickerMessage", "MessageActionButton", 19},
    {"MessageTickerMessage", "AffirmButton", 9},
    {"MessageTickerMessage", "NegatoryButton", 9},
    {"MessageTickerMessage", "RightButton", 3},
    {"EggHatchAnimator", "PlaceButton", 99},
    {"EggHatchAnimator", "EggButton", 999},
    {"PetInspectionGui", "LevelUpButton", 19},
    {"PetInspectionGui", "ClaimButton", 19},
    {"PetInspectionGui", "PetButton", 9},
    {"PetInspectionGui", "LimitButton", 9},
    {"PetInspectionGui", "BuildButton", 99},
    {"FavouritePetSelectionGui", "SelectButton", 1},
    {"SimpleShop", "LauncherQualityButton", 19},
    {"SimpleShop", "PurchaseButton", 29},
    {"RealtimePrestigeUpAnimator", "TapButton", 999},
    {"RealtimePrestigeUpAnimator", "CollectRewardButton", 9},
    {"RealtimePrestigeUpAnimator", "ActualCollectRewardButton", 9},
    {"FurnitureGui", "BIPClaim", 9},
    {"FurnitureGui", "BuildButton", 9},
    {"FurnitureGui", "SelectButton", 8},
    {"ProfileViewGui", "StatButton", 1},
    {"ProfileViewGui", "CheevoButton", 1},
    {"TechnologyGui", "BuyButton", 19},
    {"CheevoGui", "ClaimButton", 19},
    {"SingularMapSelector", "AffirmButton", 9},
    {"OmniraGui", "PurchaseButton", 29},
    {"OmniraGui", "FinishButton", 9},
};

// Screens on which the wrong button is worse than none: who has done all there is to do waits.
constexpr std::string_view ScreensThatEndByThemselves[] = {"RealtimePrestigeUpAnimator"};

GameState State() {
  return InputManager::Get()->CurrentState;
}

bool IsPressable(const Button& button) {
  return button.Object().Active() && button.Interactable() && CanvasGroup::LetPress(button.Object());
}

std::vector<Ref<Button>> PressableBelow(const SceneObject& widget) {
  std::vector<Ref<Button>> buttons;
  for (Button* button : widget.AllBelow<Button>())
    if (IsPressable(*button)) buttons.push_back(button);
  return buttons;
}

// What the device shows, the top of the stack, or a screen that does without the stack.
SceneObject* FrontScreen() {
  if (DevicePresenter::Get()->IsShowing()) return DevicePresenter::Get()->Object().Children().back().get();
  const qzCanvasManager& screens = *qzCanvasManager::Get();
  if (screens.IsLive()) return &screens.CanvasStack.back()->Object();
  for (qzCanvas* screen : screens.Object().AllBelow<qzCanvas>())
    if (screen->Object().Find<CanvasGroup>()->CatchesRays && !PressableBelow(screen->Object()).empty())
      return &screen->Object();
  return nullptr;
}

}  // namespace

void FingerPlayer::PlayUntil(const std::function<bool()>& isDone, int mostCasts) {
  constexpr double PatienceSeconds = 600;
  const int lastThrow = throws_ + mostCasts;
  for (double waited = 0; !isDone();) {
    if (BetweenTurns) BetweenTurns();
    const int throws = throws_;
    const double began = Time::Real();
    Turn();
    waited = throws == throws_ ? waited + std::max(0.0, Time::Real() - began) : 0;
    if (waited > PatienceSeconds) throw std::runtime_error("stuck: " + Describe());
    if (throws_ > lastThrow) throw std::runtime_error("got nowhere: " + Describe());
  }
}

std::string FingerPlayer::Describe() {
  if (!InputManager::Get()) return Scenes::CurrentName();
  const PlayerData& data = ThePlayer::Get()->data;
  std::string line = "cast " + std::to_string(data.LifetimeCasts) + ", level " +
                     std::to_string(data.CurrentAdvancementLevel) + ", state " + std::to_string(int(State()));
  if (data.ActiveQuest) line += ", quest " + data.ActiveQuest->TutorialHelperID;
  if (const SceneObject* screen = FrontScreen()) line += ", on " + screen->Name;
  if (TutorialUI::IsShown())
    line += ", told \"" + TutorialUI::Get()->Object().FindBelow<Label>(true)->Text() + '"';
  if (const SceneObject* only = qzInputModule::Get()->OnlyButton()) line += ", locked to " + only->Name;
  if (qzInputModule::Get()->FullBlock) line += ", blocked";
  if (Time::Scale() < 0.01f) line += ", frozen";
  return line;
}

bool FingerPlayer::IsHome() {
  return InputManager::Get() &&
         (State() == GameState::ViewingHome || State() == GameState::MapSelectedReadyToRoar);
}

void FingerPlayer::Turn() {
  if (!InputManager::Get()) return Idle(0.2);
  if (Slips()) return Blunder();
  if (FollowLesson()) return;
  if (SceneObject* screen = FrontScreen()) return Use(*screen);
  if (IsHome()) return RunErrand();
  PlayCast();
}

// In long frames, where nothing has to be hit.
void FingerPlayer::Idle(double seconds) {
  constexpr double FrameSeconds = 0.05;
  for (double passed = 0; passed < seconds; passed += FrameSeconds) loop_.Step(FrameSeconds);
}

void FingerPlayer::Blunder() {
  const std::vector<Ref<Button>> buttons = PressableBelow(*qzCanvasManager::Get()->Object().Parent());
  const int whim = whims_.Range(0, 4);
  if (whim == 0) return finger_.Strike(Key::Escape);
  if (whim == 1 && !buttons.empty())
    return finger_.Tap(buttons[whims_.Range(0, int(buttons.size()))]->Object());
  Input::MovePointer(Input::WindowSize() * Vec2{whims_.Range(0.f, 1.f), whims_.Range(0.f, 1.f)});
  Input::PressPointer();
  finger_.Wait(0.05);
  finger_.Release();
}

bool FingerPlayer::FollowLesson() {
  if (DevicePresenter::Get()->IsShowing()) return false;
  const Ref<SceneObject> target = InputManager::Get()->ObjectAllowedToBreakFullBlockFules;
  const Ref<SceneObject> only = qzInputModule::Get()->OnlyButton();
  if (only == &InputManager::Get()->TheCastButton->Object()) return false;
  if (target)
    finger_.Tap(*target);
  else if (only)
    finger_.Tap(*only);
  else if (!qzInputModule::Get()->FullBlock)
    return false;
  Idle(0.3);
  return true;
}

void FingerPlayer::Use(SceneObject& screen) {
  const Ref<SceneObject> shown = &screen;
  const std::string name = screen.Name;
  if (presses_[name]++ == 0) return Idle(1);  // it takes a look first

  for (const Habit& habit : Habits) {
    if (habit.Screen != name || !shown) continue;
    int& presses = presses_[name + '/' + std::string(habit.Button)];
    if (presses >= habit.MostPresses || !TapButton(*shown, habit.Button, presses)) continue;
    ++presses;
    return Idle(habit.MostPresses > 99 ? 0.05 : 0.35);
  }
  if (std::ranges::count(ScreensThatEndByThemselves, name) == 0)
    TryToLeave(finger_, shown.Get(), presses_[name + "/tries to leave"]++);
  Idle(0.3);
}

// Where several have the name, each gets its turn.
bool FingerPlayer::TapButton(SceneObject& below, std::string_view name, int turn) {
  std::vector<Ref<Button>> buttons = PressableBelow(below);
  std::erase_if(buttons, [name](const Ref<Button>& button) {
    return button->Object().Name != name && button->Object().Parent()->Name != name;
  });
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    const Ref<Button>& button = buttons[(std::size_t(turn) + i) % buttons.size()];
    if (!button || !finger_.Reaches(button->Object())) continue;
    finger_.Tap(button->Object());
    return true;
  }
  return false;
}

void FingerPlayer::TapInWorld(const SceneObject& object) {
  caster_.Tap(object);
  Idle(0.3);
}

void FingerPlayer::PlayCast() {
  if (State() == GameState::OpeningBooty) {
    if (!caster_.TapNextInCatch()) Idle(0.1);
    return;
  }
  const bool isTaught = Time::Scale() < 0.01f;
  if (!letsHookPass_ || isTaught) caster_.PressOverCatch();
  finger_.Wait(0.001);
}

void FingerPlayer::RunErrand() {
  if (!hasPlanned_) return PlanErrands();
  if (errands_.empty()) return Throw();
  const auto errand = std::move(errands_.back());
  errands_.pop_back();
  if (!Slips()) errand();
}

void FingerPlayer::PlanErrands() {
  hasPlanned_ = true;
  Idle(2);  // the gains come home

  const auto tap = [this](Button& button) {
    if (!IsPressable(button) || !finger_.Reaches(button.Object())) return;
    finger_.Tap(button.Object());
    Idle(0.3);
  };
  const auto readMail = [tap] { tap(*MessageController::Get()->MainButton); };
  const auto buildTreehouse = [this] {
    const NextBuildingHhinter& sign = *NextBuildingHhinter::Get();
    if (sign.TheButton->Object().Active() && ThePlayer::Get()->CanAfford(sign.SyncedCost, CurrencyType::Gold))
      TapInWorld(sign.TheButton->Object());
  };

  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  const bool isOnItsOwn = casts > 8;  // until then it does what it is shown
  errands_ = {readMail};
  if (isOnItsOwn) {
    errands_.push_back(buildTreehouse);
    if (casts % 3 == 0) errands_.push_back([tap] { tap(*PrestigeButton::Get()->TheButton); });
    for (const auto& [name, actor] : IslandManager::Get()->LiveActors) {
      errands_.push_back([this, pet = actor] {
        if (pet && throws_ % 2 == 0) TapInWorld(pet->Invoker->Object());
      });
    }
  }
  if (casts > 0) errands_.push_back([tap] { tap(*InputManager::Get()->ShopButton); });
  errands_.push_back([tap] { tap(*PrestigeButton::Get()->BigIslandLevelupButton); });
  errands_.push_back(readMail);
  std::ranges::reverse(errands_);
}

// Without a charge the press shortens the wait.
void FingerPlayer::Throw() {
  SceneObject& button = InputManager::Get()->TheCastButton->Object();
  if (!finger_.Reaches(button)) return Idle(0.2);
  Input::PressPointer();
  finger_.Wait(0.001);
  if (State() == GameState::FourthReelerPrestretch) {
    if (whims_.Chance(Carelessness * 5))
      finger_.Wait(whims_.Range(0.1, 4.0));
    else
      caster_.WaitForMark();
  }
  finger_.Release();

  if (IsHome()) {
    // A letter may hold the button back.
    if (MessageController::GetNextUnreadIndex() >= 0) hasPlanned_ = false;
    return Idle(0.1);
  }
  ++throws_;
  presses_.clear();
  hasPlanned_ = false;
  letsHookPass_ = whims_.Chance(Carelessness * 3);
}

}  // namespace omnira
