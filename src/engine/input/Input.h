#pragma once

#include "engine/scene/Geometry.h"

namespace engine {

// A key that writes a character is that character, small: Key{'u'}.
enum class Key : int {
  Backspace = 8,
  Enter = 13,
  Escape = 27,  // also the back key of a phone
  Delete = 127,
  Up = 0x110000,
  Down,
  Left,
  Right,
  PageUp,
  PageDown,
  End,
  F1,
  F2,
  F3,
  F4,
  F5,
  F6,
  F7,
  F8,
  F9,
  F10,
  F11,
  F12,
};

// What the player does in this frame. The pointer is the mouse or the first finger; places are window pixels
// from the lower left corner. A quick tap is pressed and released in one frame, pressed first.
class Input {
 public:
  static Vec2 WindowSize();
  static Vec2 Pointer();
  static bool Pressed();
  static bool Held();
  static bool Released();
  // The release of this frame wasn't the player's: nothing is clicked or dropped by it.
  static bool Cancelled();
  static float Wheel();  // notches, upwards positive

  // While a text is typed, all keys belong to it and none is seen here.
  static bool Pressed(Key key);
  static bool Held(Key key);
  static bool Released(Key key);

  // For the window and for those who play without one. Pointer and keys are seen from the next frame on.
  static void ResizeWindow(Vec2 size);
  static void MovePointer(Vec2 place);
  static void PressPointer();
  static void ReleasePointer();
  static void TurnWheel(float notches);
  static void PressKey(Key key);
  static void ReleaseKey(Key key);
  // Lifts every key, and cancels the press of the finger. For the background.
  static void ReleaseAll();

  // Starts a frame with what came in since the last one.
  static void BeginFrame();
  // As when the program starts.
  static void Reset();
};

}  // namespace engine
