#pragma once

#include "engine/scene/SceneObject.h"
#include "foundation/Prelude.h"

namespace omnira {

class qzReactiveButton;

// The beat of a button that buys again and again while it is held: first 0.2 s after the press, so that a tap
// buys once, then ever faster, down to 0.1 s. Its owner asks once a frame whether the next purchase is due.
// It ends with the press, and when the screen is left or covered under the finger.
class HoldRepeat {
 public:
  // Once repeating, at the pace that the last hold has left.
  void Hold();
  // At the first pace, or so many times as fast.
  void HoldAnew(float speed = 1);
  // The click that ends a long hold buys nothing more.
  void LetGo(qzReactiveButton& button);
  // No more purchases, although the finger is still down.
  void Stop() { isHeld_ = false; }
  bool IsHeld() const { return isHeld_; }

  // Lets the time of one frame pass, on the screen where `place` is.
  bool TakeBeat(const SceneObject& place);

 private:
  static constexpr float SlowestSeconds = 0.2f, FastestSeconds = 0.1f;

  bool isHeld_ = false;
  bool hasRepeated_ = false;  // since it was pressed
  float speed_ = 1;
  float untilRepeat_ = SlowestSeconds, interval_ = SlowestSeconds;
};

}  // namespace omnira
