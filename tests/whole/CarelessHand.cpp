/*
 * Plays the game as an inattentive person would, one random deed per call of Move, and returns a
 * phrase that tells what was done. Deeds that touch the screen first place the pointer, by aiming
 * at something pressable or at a random spot, then press, perhaps let time pass, and release.
 * Others press the back key, play some proper turns, idle, leave or reopen the game. The choices
 * made here are drawn from one random source, so adding or reordering draws changes the whole
 * sequence that follows.
 */
#include "whole/CarelessHand.h"

#include <algorithm>
#include <vector>

#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Collider.h"
#include "session/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {
namespace {

// On the canvases, and in the world unless a screen hides it.
std::vector<Ref<SceneObject>> FindPressables() {
  std::vector<Ref<SceneObject>> found;
  for (const auto& root : Scenes::Roots()) {
    if (!root->Active()) continue;
    for (Button* button : root->AllBelow<Button>())
      if (CanvasGroup::LetPress(button->Object())) found.push_back(&button->Object());
    // Colliders are skipped only when something lies under the pointer and the player isn't home,
    // so the result depends on where the finger was left.
    if (Pointer::Over() && !FingerPlayer::IsHome()) continue;
    for (Collider* collider : root->AllBelow<Collider>()) found.push_back(&collider->Object());
  }
  return found;
}

// The far edges are outside: in a window 100 wide, X may be 0 but not 100.
bool IsFingerInWindow() {
  const Vec2 place = Input::Pointer(), size = Input::WindowSize();
  return 0 <= place.X && place.X < size.X && 0 <= place.Y && place.Y < size.Y;
}

bool IsLeftInPeace() {
  return FingerPlayer::IsHome() && !qzCanvasManager::Get()->IsLive() && !qzInputModule::Get()->IsLocked() &&
         Time::Scale() == 1;
}

}  // namespace

std::string CarelessHand::Move() {
  using Whim = std::pair<int, std::string (CarelessHand::*)()>;
  // The percentages must add up to 100. With less, a high roll would match no entry and the search
  // would return the end of the array, which is then dereferenced.
  constexpr Whim WhimsByPercent[] = {{40, &CarelessHand::Tap},         {3, &CarelessHand::Throw},
                                     {5, &CarelessHand::BeLucky},      {10, &CarelessHand::TapAgainAndAgain},
                                     {7, &CarelessHand::Hold},         {7, &CarelessHand::Drag},
                                     {4, &CarelessHand::Swipe},        {6, &CarelessHand::GoBack},
                                     {9, &CarelessHand::PlayProperly}, {5, &CarelessHand::Rest},
                                     {3, &CarelessHand::StayAway},     {1, &CarelessHand::CloseGame}};
  if (Keyboard::Now() == Keyboard::State::Typing && whims_.Chance(0.5)) {
    Keyboard::Type("<b>%s ../{é");
    Keyboard::Finish();
  }
  int roll = whims_.Range(0, 100);
  // Subtracts each share in turn until the roll drops below zero. A roll of 44 becomes 4 after
  // Tap, 1 after Throw and -4 at BeLucky, which is chosen.
  const Whim* whim =
      std::ranges::find_if(WhimsByPercent, [&](Whim each) { return (roll -= each.first) < 0; });
  const std::string deed = (this->*whim->second)();
  if (whims_.Chance(0.6)) Pass(whims_.Range(0.0, 0.7));
  return deed;
}

std::string CarelessHand::Tap() {
  const std::string target = Aim();
  Press();
  finger_.Release();
  return "taps " + target;
}

// Down and up within one frame.
std::string CarelessHand::TapAgainAndAgain() {
  const std::string target = Aim();
  for (int taps = whims_.Range(2, 7); taps > 0; --taps) {
    Input::PressPointer();
    finger_.Release();
  }
  return "drums on " + target;
}

std::string CarelessHand::Hold() {
  std::string deed = "holds " + Aim();
  Press();
  Pass(whims_.Range(0.3, 2.5));
  // Going back or leaving happens while the finger is still down, so the release may reach a
  // different screen from the press.
  if (whims_.Chance(0.2)) deed += " and " + (whims_.Chance(0.5) ? GoBack() : StayAway());
  finger_.Release();
  return deed;
}

std::string CarelessHand::Drag() {
  const std::string target = Aim();
  // The first Aim fixes the destination. The second one, inside the phrase, moves the pointer to
  // the start, which is why the end must be saved before it.
  const Vec2 end = Input::Pointer();
  std::string deed = "drags " + Aim() + " to " + target;
  Slide(Input::Pointer(), end);
  if (whims_.Chance(0.2)) deed += " and " + (whims_.Chance(0.5) ? GoBack() : StayAway());
  finger_.Release();
  return deed;
}

std::string CarelessHand::Swipe() {
  // Drawn in its own statement because C++ doesn't fix the order in which arguments are evaluated;
  // two draws in one call could swap start and end between compilers.
  const Vec2 start = Anywhere();
  Slide(start, Anywhere());
  finger_.Release();
  return "swipes";
}

std::string CarelessHand::GoBack() {
  finger_.Strike(Key::Escape);
  return "goes back";
}

std::string CarelessHand::PlayProperly() {
  for (int turns = whims_.Range(1, 12); turns > 0; --turns) player_.Turn();
  return "plays properly";
}

std::string CarelessHand::Throw() {
  if (!GoHome()) return "finds no way home";
  finger_.Reaches(InputManager::Get()->TheCastButton->Object());
  Press();
  Pass(whims_.Range(0.5, 4.0));
  finger_.Release();
  return "throws";
}

std::string CarelessHand::BeLucky() {
  // The empty check comes first: it spares the trip home and keeps Range from picking out of
  // nothing.
  if (Finds.empty() || !GoHome()) return "has no luck";
  const ScreenSample& find = Finds[whims_.Range(0, int(Finds.size()))];
  find.Open();
  return "finds " + std::string(find.Name);
}

// Goes back at most three times, with a moment after each for the screen to react, and reports
// whether that was enough. If the game is already at peace, it presses nothing.
bool CarelessHand::GoHome() {
  for (int tries = 0; tries < 3 && !IsLeftInPeace(); ++tries) {
    GoBack();
    Pass(0.3);
  }
  return IsLeftInPeace();
}

std::string CarelessHand::Rest() {
  Pass(whims_.Range(1.0, 4.0));
  return "rests";
}

std::string CarelessHand::StayAway() {
  const double seconds = Absence();
  finger_.StayAway(seconds);
  return "stays away for " + std::to_string(int(seconds)) + " s";
}

std::string CarelessHand::CloseGame() {
  const double seconds = Absence();
  Reopen(seconds);
  return "closes the game for " + std::to_string(int(seconds)) + " s";
}

std::string CarelessHand::Aim() {
  std::vector<Ref<SceneObject>> targets;
  if (whims_.Chance(0.85)) targets = FindPressables();
  // Tries up to eight different targets, since each one is removed once drawn. If none can be
  // reached within the window, the finger goes to a random spot, as it also does in the 15 percent
  // of cases where no target is looked for.
  for (int tries = 0; tries < 8 && !targets.empty(); ++tries) {
    const auto chosen = targets.begin() + whims_.Range(0, int(targets.size()));
    // Copied before the erase, which invalidates the iterator.
    const Ref<SceneObject> target = *chosen;
    targets.erase(chosen);
    if (target && finger_.Reaches(*target) && IsFingerInWindow()) return target->Name;
  }
  Input::MovePointer(Anywhere());
  finger_.Wait(0.001);
  return Pointer::Over() ? Pointer::Over()->Name : "the sea";
}

// The finger stays down.
void CarelessHand::Slide(Vec2 from, Vec2 to) {
  Input::MovePointer(from);
  Press();
  const int frames = whims_.Range(1, 9);
  for (int frame = 1; frame <= frames; ++frame) {
    // The last step has a fraction of exactly 1 and so ends on the destination; four frames give
    // 0.25, 0.5, 0.75 and 1.
    Input::MovePointer(Lerp(from, to, float(frame) / float(frames)));
    finger_.Wait(0.001);
  }
}

// Leaves the finger down, so the caller has to release it.
void CarelessHand::Press() {
  Input::PressPointer();
  finger_.Wait(0.001);
}

// In the frames of a slow phone.
void CarelessHand::Pass(double seconds) {
  constexpr double FrameSeconds = 0.08;
  // Rounds up to whole frames: 0.3 seconds take four steps, 0.32 in all, and zero takes none.
  for (double passed = 0; passed < seconds; passed += FrameSeconds) loop_.Step(FrameSeconds);
}

Vec2 CarelessHand::Anywhere() {
  return Input::WindowSize() * Vec2{whims_.Range(0.f, 1.f), whims_.Range(0.f, 1.f)};
}

// Picks one of six lengths with equal chance, from a second to 26 hours, so that both short breaks
// and absences of more than a day occur.
double CarelessHand::Absence() {
  constexpr double Seconds[] = {1, 20, 200, 1200, 3 * 3600, 26 * 3600};
  return Seconds[whims_.Range(0, int(std::size(Seconds)))];
}

}  // namespace omnira
