/*
 * Gathers what the window reports and turns it into a picture that stays the same for a whole
 * frame. Most setters change only the incoming half of the shared state, and BeginFrame moves that
 * into the half the getters read. Pointer presses and releases wait in a queue with their places,
 * while moves keep only the newest place and wheel turns add up. The window size is seen at once.
 */
#include "engine/input/Input.h"

#include <deque>
#include <set>
#include <utility>

#include "engine/input/Keyboard.h"

namespace engine {
namespace {

struct PointerChange {
  Vec2 Place;
  bool Down = false;
  bool Cancels = false;
};

struct Keys {
  std::set<Key> Pressed, Released;
};

struct State {
  // The newest word from the device.
  Vec2 WindowSize{750, 1334};
  PointerChange Pointer;
  std::deque<PointerChange> Clicks;
  float Wheel = 0;
  Keys Coming;

  // What this frame sees.
  Vec2 Place;
  bool Pressed = false, Held = false, Released = false, Cancelled = false;
  float FrameWheel = 0;
  Keys Now;
  std::set<Key> HeldKeys;
};

State state;

void ChangePointer(bool down) {
  // A repeated press or release is dropped, so presses and releases alternate in the queue.
  if (state.Pointer.Down == down) return;
  state.Pointer.Down = down;
  // The copy keeps the place of the click, whatever moves follow before the next frame.
  state.Clicks.push_back(state.Pointer);
}

}  // namespace

Vec2 Input::WindowSize() {
  return state.WindowSize;
}
Vec2 Input::Pointer() {
  return state.Place;
}
bool Input::Pressed() {
  return state.Pressed;
}
bool Input::Held() {
  return state.Held;
}
bool Input::Released() {
  return state.Released;
}
bool Input::Cancelled() {
  return state.Cancelled;
}
float Input::Wheel() {
  return state.FrameWheel;
}

bool Input::Pressed(Key key) {
  return state.Now.Pressed.contains(key);
}
bool Input::Held(Key key) {
  return state.HeldKeys.contains(key);
}
bool Input::Released(Key key) {
  return state.Now.Released.contains(key);
}

void Input::ResizeWindow(Vec2 size) {
  state.WindowSize = size;
}
void Input::MovePointer(Vec2 place) {
  state.Pointer.Place = place;
}
void Input::PressPointer() {
  ChangePointer(true);
}
void Input::ReleasePointer() {
  ChangePointer(false);
}
void Input::TurnWheel(float notches) {
  state.Wheel += notches;
}

void Input::PressKey(Key key) {
  if (Keyboard::Now() != Keyboard::State::Typing) {
    state.Coming.Pressed.insert(key);
  } else if (key == Key::Backspace) {
    Keyboard::Erase();
  } else if (key == Key::Enter) {
    Keyboard::Finish();
  } else if (key == Key::Escape) {
    Keyboard::Cancel();
  }
}

void Input::ReleaseKey(Key key) {
  // Recorded during typing too, so that a key held since before it is let go.
  state.Coming.Released.insert(key);
}

void Input::ReleaseAll() {
  if (std::exchange(state.Pointer.Down, false)) state.Clicks.push_back({state.Pointer.Place, false, true});
  state.Coming.Released.insert(state.HeldKeys.begin(), state.HeldKeys.end());
  // Keys pressed since the last frame aren't in HeldKeys yet and would otherwise stay held.
  state.Coming.Released.insert(state.Coming.Pressed.begin(), state.Coming.Pressed.end());
}

void Input::BeginFrame() {
  // Held isn't cleared, as it lasts until a release.
  state.Pressed = state.Released = state.Cancelled = false;
  // A press after a release of the same frame waits for the next one, so that no tap is lost.
  while (!state.Clicks.empty() && !(state.Clicks.front().Down && state.Released)) {
    // With press, release, press in the queue, this frame takes the first two and the next frame
    // the third.
    const PointerChange change = state.Clicks.front();
    state.Clicks.pop_front();
    state.Place = change.Place;
    state.Held = change.Down;
    state.Cancelled = change.Cancels;
    (change.Down ? state.Pressed : state.Released) = true;
  }
  // In a frame with a click the pointer stays where that happened; otherwise it follows the newest
  // move.
  if (!state.Pressed && !state.Released) state.Place = state.Pointer.Place;

  state.FrameWheel = std::exchange(state.Wheel, 0);
  state.Now = std::exchange(state.Coming, {});
  // Presses are added before releases are taken out, so a key struck within one frame is seen as
  // pressed and released, but not held. Releases of keys that aren't held are dropped, such as
  // those of keys pressed while typing.
  state.HeldKeys.insert(state.Now.Pressed.begin(), state.Now.Pressed.end());
  std::erase_if(state.Now.Released, [](Key key) { return state.HeldKeys.erase(key) == 0; });
}

void Input::Reset() {
  state = {};
}

}  // namespace engine
