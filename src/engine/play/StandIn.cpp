/*
 * Plays the game from code: it finds objects by name, moves and presses the pointer, strikes keys
 * and steps the FrameLoop by hand. Pointer and keys are seen only from the next frame on, so the
 * actions run frames themselves. Waiting is counted in frames, not in real time. Waiting in vain
 * and the end of the game both throw.
 */
#include "engine/play/StandIn.h"

#include <stdexcept>

#include "engine/input/Keyboard.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Camera.h"

namespace engine {
namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr double PatienceSeconds = 60;
// A fifth of a second at 60 frames a second.
constexpr int FramesOfAMove = 12;

// The first active one of that name below the siblings. "Settings/Close" is a Close somewhere below Settings.
SceneObject* FindActive(const SceneObject::Siblings& siblings, std::string_view path) {
  const std::string_view name = path.substr(0, path.find('/'));
  const bool isLast = name.size() == path.size();
  for (const auto& object : siblings) {
    if (!object->Active()) continue;
    const bool isNamed = object->Name == name;
    if (isNamed && isLast) return object.get();
    // For "Settings/Close" an object named Settings passes "Close" on to its children, any other
    // passes the whole path. If nothing is found below, the search goes on with the next sibling.
    const std::string_view rest = isNamed ? path.substr(name.size() + 1) : path;
    if (SceneObject* found = FindActive(object->Children(), rest)) return found;
  }
  return nullptr;
}

// Aims at the middle of the rectangle, or at the object's origin if it has none. A canvas above
// the object takes precedence over the camera.
Vec2 PixelOf(const SceneObject& object) {
  const auto* rectangle = object.Find<Rectangle>();
  const Vec2 middle = rectangle ? rectangle->Box().Center() : Vec2();
  const View* view = Canvas::Above(object);
  if (!view) view = Camera::Get().Get();
  if (!view) throw std::runtime_error("nothing shows " + object.Name);
  return view->ToWindow(object.ToWorld().Apply(middle));
}

bool IsUnderFinger(const SceneObject& object) {
  const SceneObject* over = Pointer::Over();
  // With no graphic under the pointer, only an object outside of any canvas counts as reached.
  if (!over) return !Canvas::Above(object);
  return Pointer::IsOver(object) || object.IsBelow(*over);
}

}  // namespace

SceneObject* StandIn::Find(std::string_view name) {
  return FindActive(Scenes::Roots(), name);
}

void StandIn::StayAway(double seconds) {
  Input::ReleaseAll();
  loop_.ToBackground();
  // The clock moves while the loop is in the background, so the scene loses focus at the old time
  // and regains it at the new one.
  WallClock::Fix(WallClock::Now() + seconds);
  loop_.ToForeground();
  Frame();
}

void StandIn::Frame() {
  loop_.Step(FrameSeconds);
  // Tests for the presence of a code, so an exit with 0 throws as well.
  if (loop_.ExitCode()) throw std::runtime_error("the game has ended");
}

void StandIn::Wait(double seconds) {
  // Rounds up to whole frames: 0.02 seconds take two.
  for (double passed = 0; passed < seconds; passed += FrameSeconds) Frame();
}

void StandIn::WaitUntil(const std::function<bool()>& holds, std::string_view what) {
  // The condition is tested before the first frame, so nothing runs if it holds already.
  for (double passed = 0; !holds(); passed += FrameSeconds) {
    if (passed > PatienceSeconds) throw std::runtime_error("waited in vain for " + std::string(what));
    Frame();
  }
}

void StandIn::WaitForScene(std::string_view name) {
  WaitUntil([name] { return Scenes::CurrentName() == name; }, name);
}

bool StandIn::Reaches(SceneObject& object) {
  // The frame may destroy the object, so it is looked at afterwards only through the Ref.
  const Ref<SceneObject> aim = &object;
  Input::MovePointer(PixelOf(object));
  Frame();
  return aim && IsUnderFinger(*aim);
}

void StandIn::Press(std::string_view name) {
  const auto isReached = [&] {
    SceneObject* object = Find(name);
    return object && Reaches(*object);
  };
  // A try that finds the object but doesn't reach it takes two frames, one in Reaches and one in
  // WaitUntil; only the latter counts towards the patience.
  WaitUntil(isReached, name);
  Input::PressPointer();
  Frame();
}

void StandIn::MoveTo(std::string_view name) {
  const SceneObject* target = nullptr;
  WaitUntil([&] { return (target = Find(name)) != nullptr; }, name);
  // The end is worked out once, so a target that moves meanwhile isn't followed.
  const Vec2 start = Input::Pointer(), end = PixelOf(*target);
  for (int frame = 1; frame <= FramesOfAMove; ++frame) {
    // Frame 3 of 12 is a quarter of the way, and the last one lands exactly on the end.
    Input::MovePointer(Lerp(start, end, float(frame) / FramesOfAMove));
    Frame();
  }
}

void StandIn::Release() {
  Input::ReleasePointer();
  Frame();
}

void StandIn::Tap(std::string_view name) {
  Press(name);
  Release();
}

void StandIn::Tap(const SceneObject& object) {
  // Neither waits for the object nor checks that it can be reached. The move must come before the
  // press, which records the pointer's place.
  Input::MovePointer(PixelOf(object));
  Input::PressPointer();
  Frame();
  Release();
}

void StandIn::Drag(std::string_view name, std::string_view target) {
  Press(name);
  MoveTo(target);
  Release();
}

void StandIn::Strike(Key key) {
  // Press and release get a frame each, so the key is seen held in the first.
  Input::PressKey(key);
  Frame();
  Input::ReleaseKey(key);
  Frame();
}

void StandIn::Type(std::string_view text) {
  WaitUntil([] { return Keyboard::Now() == Keyboard::State::Typing; }, "a line to type in");
  // The line stays open afterwards; striking Enter finishes it.
  Keyboard::Type(text);
  Frame();
}

}  // namespace engine
