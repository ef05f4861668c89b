#pragma once

#include <string>
#include <string_view>

namespace engine {

// One line of text that the player types: on the on-screen keyboard of a phone, on the real one elsewhere.
// Whoever opens it shows the text while it grows.
class Keyboard {
 public:
  enum class State { Closed, Typing, Done, Cancelled };

  static void Open(std::string_view text = {});
  static void Close();
  static State Now();
  static const std::string& Text();

  // For the window and for those who play without one.
  static void Type(std::string_view text);
  static void Erase();
  static void Finish();
  static void Cancel();
};

}  // namespace engine
