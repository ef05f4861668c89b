/*
 * Plays the game in small turns until a goal is met or hope is lost. PlayUntil calls BetweenTurns,
 * then Turn, then NoteLevel, and measures how long no throw has come. Turn does the first thing
 * that applies: arriving, blundering, following a lesson, using the open screen, running an errand
 * or going on with a cast. The helpers below it press, drag and swipe, and answer false where
 * nothing could be done, so that their callers can try something else. Game time passes inside
 * these helpers, which step the frame loop.
 */
#include "FingerPlayer.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "engine/device/DevicePresenter.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScrollView.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/records/MessageBase.h"
#include "prestige/levels/PrestigeButton.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvas.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

GameState State() {
  return PlayerActivity::CurrentState();
}

}  // namespace

SceneObject* FingerPlayer::FrontScreen() {
  if (DevicePresenter::Get()->IsShowing()) return DevicePresenter::Get()->Object().Children().back().get();
  const qzCanvasManager& screens = *qzCanvasManager::Get();
  if (screens.IsLive()) return &screens.CanvasStack.back()->Object();
  // Screens outside the stack count if they catch rays and have something to press; one that
  // merely lies there is passed over.
  for (qzCanvas* screen : screens.Object().AllBelow<qzCanvas>())
    if (screen->Object().Find<CanvasGroup>()->CatchesRays && !Eyes::PressableBelow(screen->Object()).empty())
      return &screen->Object();
  return nullptr;
}

// Asks isDone before each turn, the first included, so a goal already met costs no turn.
// BetweenTurns runs before the clock is read, so its time counts neither against the patience nor
// for the level.
void FingerPlayer::PlayUntil(const std::function<bool()>& isDone, int mostCasts) {
  constexpr double PatienceSeconds = 600;
  const int lastThrow = throws_ + mostCasts;
  for (double waited = 0; !isDone();) {
    if (loop_.ExitCode()) throw std::runtime_error("the game has ended");
    if (BetweenTurns) BetweenTurns();
    const int throws = throws_;
    const double began = Time::Real();
    Turn();
    // Time::Real may stand lower after a turn than before it; that counts as no time.
    const double took = std::max(0.0, Time::Real() - began);
    NoteLevel(took);
    // A throw sets the wait back to zero. Two turns of 300 and 301 seconds without one make 601,
    // which is past the patience.
    waited = throws == throws_ ? waited + took : 0;
    if (waited > PatienceSeconds) throw std::runtime_error("stuck: " + Describe());
    // With 5 throws made and mostCasts 200, lastThrow is 205. The 205th may still meet the goal;
    // the 206th ends the game here, unasked.
    if (throws_ > lastThrow) throw std::runtime_error("got nowhere: " + Describe());
  }
}

// Reads the level off its button. A 0 is passed over and the remembered level stays. From 12 to 13
// just the clock starts again; from 12 to 1 a new run has begun, so what was done in the last one
// is forgotten too.
void FingerPlayer::NoteLevel(double secondsPassed) {
  secondsAtLevel_ += secondsPassed;
  if (!InputManager::Get()) return;
  const int level = int(Eyes::AmountOn(PrestigeButton::Get()->Object(), "PrestigeLevelText"));
  if (level == 0 || level == level_) return;
  if (level < level_) run_ = {};
  level_ = level;
  secondsAtLevel_ = 0;
}

// FingerFixture takes a changed line for something new and draws the screen, so a value that
// changes with each turn would make it draw each time.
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
  if (qzInputModule::Get()->FullBlock()) line += ", blocked";
  if (Time::Scale() < 0.01f) line += ", frozen";
  return line;
}

bool FingerPlayer::IsHome() {
  return InputManager::Get() &&
         (State() == GameState::ViewingHome || State() == GameState::MapSelectedReadyToRoar);
}

// The order is a ranking. A lesson goes before the open screen, because it may have locked the
// buttons there, and a screen goes before errands, because it lies over what they would press.
void FingerPlayer::Turn() {
  if (!InputManager::Get()) return Arrive();
  if (Slips()) return Blunder();
  if (FollowLesson() || GreetHiddenGuest()) return;
  if (SceneObject* screen = FrontScreen()) return Use(*screen);
  // Forgotten when no screen is open, so the limits of TapAtMost hold for a whole visit, through
  // all screens that follow one another.
  presses_.clear();
  if (IsHome()) return RunErrand();
  PlayCast();
}

// The way to the island: a welcome, then the cabin, where it is handed one thing after another.
void FingerPlayer::Arrive() {
  Idle(0.2);
  // Held by Ref, since a tap runs frames in which a root may vanish. A vanished root ends the
  // turn, and the next one looks afresh.
  std::vector<Ref<SceneObject>> roots;
  for (const auto& root : Scenes::Roots()) roots.push_back(root.get());
  for (const Ref<SceneObject>& root : roots) {
    if (!root || TapButton(*root, "OKClick")) return;
    const SceneObject* thing = root ? Eyes::Find(*root, "TakeoffDragger") : nullptr;
    // While the dragger is still fading in it isn't dragged; a later turn tries again.
    if (!thing || thing->Find<Image>()->Alpha() < 1) continue;
    finger_.Drag("TakeoffDragger", "TakeoffHolder");
    return Idle(1);
  }
}

// In long frames, where nothing has to be hit.
void FingerPlayer::Idle(double seconds) {
  constexpr double FrameSeconds = 0.05;
  // Rounds up to whole frames: 0.12 seconds take three of 0.05.
  for (double passed = 0; passed < seconds; passed += FrameSeconds) loop_.Step(FrameSeconds);
}

void FingerPlayer::Blunder() {
  const std::vector<Ref<Button>> buttons = Eyes::PressableBelow(*qzCanvasManager::Get()->Object().Parent());
  // The upper end is left out, so 0 is the back key, 1 a button, and 2 and 3 a press anywhere, as
  // is 1 when there are no buttons.
  const int whim = whims_.Range(0, 4);
  if (whim == 0) return finger_.Strike(Key::Escape);
  if (whim == 1 && !buttons.empty())
    return finger_.Tap(buttons[whims_.Range(0, int(buttons.size()))]->Object());
  Input::MovePointer(Input::WindowSize() * Vec2{whims_.Range(0.f, 1.f), whims_.Range(0.f, 1.f)});
  Input::PressPointer();
  finger_.Wait(0.05);
  finger_.Release();
}

// Of what a lesson lets be pressed it only learns by the ring, the arrow, a pulse, or the nudge that answers
// a press elsewhere.
bool FingerPlayer::FollowLesson() {
  if (DevicePresenter::Get()->IsShowing()) return false;
  Ref<SceneObject> target = qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules;
  if (!target) target = qzInputModule::Get()->OnlyButton();
  // The cast button is left to Throw and PlayCast, which know how long to hold it and when to
  // press.
  if (target == &InputManager::Get()->TheCastButton->Object()) return false;
  if (target && (TutorialAreaHighligher::Get()->IsDemonstrating() || Eyes::IsStirring(*target)))
    finger_.Tap(*target);
  else if (!qzInputModule::Get()->FullBlock())
    return false;
  Idle(0.3);
  return true;
}

bool FingerPlayer::GreetHiddenGuest() {
  const qzCanvasManager& screens = *qzCanvasManager::Get();
  if (!Eyes::Sees(screens.HiddenImage->Object()) || !Tap(*screens.HiddenImageButton)) return false;
  seeksHiddenGuest_ = false;
  Idle(0.3);
  return true;
}

bool FingerPlayer::Tap(Button& button) {
  // The Ref keeps sight of the button while the checks run.
  const Ref<Button> aim = &button;
  if (!Eyes::IsPressable(button) || !finger_.Reaches(button.Object())) return false;
  if (!Pointer::IsOver(aim->Object())) return false;  // a list has cut it off
  finger_.Tap(aim->Object());
  return true;
}

// A button goes by its own name or its parent's. Where several have the name, each gets its turn.
bool FingerPlayer::TapButton(SceneObject& below, std::string_view name, int turn) {
  std::vector<Ref<Button>> buttons = Eyes::PressableBelow(below);
  std::erase_if(buttons, [name](const Ref<Button>& button) {
    return button->Object().Name != name && button->Object().Parent()->Name != name;
  });
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    // Turn 4 among 3 buttons begins with the second, then tries the third and the first. An empty
    // list never gets to the division.
    const Ref<Button>& button = buttons[(std::size_t(turn) + i) % buttons.size()];
    if (button && Tap(*button)) return true;
  }
  return false;
}

bool FingerPlayer::TapAtMost(int mostPresses, SceneObject& below, std::string_view name,
                             const std::string& about) {
  // The count is kept by screen, name and `about`, and serves as the turn too, so buttons that
  // share a name are pressed in rotation. Presses that fail aren't counted. Other entries may join
  // the map while the reference is held, but clearing it would leave the reference dangling.
  int& presses = presses_[below.Name + '/' + std::string(name) + '/' + about];
  if (presses >= mostPresses || !TapButton(below, name, presses)) return false;
  ++presses;
  // A limit above 99 stands for pressing over and over, so the rest between is shorter.
  Idle(mostPresses > 99 ? 0.1 : 0.35);
  return true;
}

void FingerPlayer::TapInWorld(const SceneObject& object) {
  caster_.Tap(object);
  Idle(0.3);
}

// Goes in 12 even steps with a frame after each, so what is dragged can follow. It begins at 1, so
// the first step already moves, and 12/12 lands on the pixel itself.
void FingerPlayer::MoveTo(Vec2 pixel) {
  constexpr int Frames = 12;
  const Vec2 start = Input::Pointer();
  for (int frame = 1; frame <= Frames; ++frame) {
    Input::MovePointer(Lerp(start, pixel, float(frame) / Frames));
    finger_.Wait(0.001);
  }
}

void FingerPlayer::MoveTo(const SceneObject& widget) {
  MoveTo(Canvas::Above(widget)->ToWindow(widget.Position()));
}

// In a window of 750 by 1334, {0.15, 0.25} is the pixel {112.5, 333.5}.
void FingerPlayer::Swipe(Vec2 from, Vec2 to) {
  Input::MovePointer(Input::WindowSize() * from);
  Input::PressPointer();
  finger_.Wait(0.02);
  MoveTo(Input::WindowSize() * to);
  finger_.Wait(0.2);  // or a list would run on
  finger_.Release();
}

bool FingerPlayer::Scroll(SceneObject& screen, float windows) {
  const Ref<ScrollView> list = screen.FindBelow<ScrollView>();
  if (!list || !finger_.Reaches(list->Object())) return false;
  const float before = list->Content->AnchoredPosition().Y;
  // The stroke is centred on where the pointer stands: 0.4 windows go from 0.2 on one side of it
  // to 0.2 on the other. A negative number turns it round.
  const Vec2 window = Input::WindowSize(),
             middle{Input::Pointer().X / window.X, Input::Pointer().Y / window.Y}, half{0, windows / 2};
  Swipe(middle - half, middle + half);
  Idle(0.3);
  // The list may have gone with its screen. A move of a tenth of the window or less counts as
  // none, so at the end of a list the answer is false.
  return list && std::abs(list->Content->AnchoredPosition().Y - before) > Input::WindowSize().Y / 10;
}

}  // namespace omnira
