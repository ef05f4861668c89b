#pragma once

#include "engine/input/Input.h"
#include "foundation/Prelude.h"

namespace omnira {

// The keys that only developers know. None acts unless the program was started with them, nor while a text is
// typed.
class DeveloperKeys {
 public:
  static void Enable(bool enabled) { enabled_ = enabled; }
  static bool AreOn() { return enabled_; }
  static bool Pressed(Key key) { return enabled_ && Input::Pressed(key); }
  static bool Held(Key key) { return enabled_ && Input::Held(key); }
  static bool Released(Key key) { return enabled_ && Input::Released(key); }

 private:
  static inline bool enabled_ = false;
};

}  // namespace omnira
