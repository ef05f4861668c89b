#pragma once

#include <string>

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// What a button answers that can't be pressed now: it shakes its head, and may say why.
class Refusal {
 public:
  std::string PopupString;  // shown as a small notice, unless it is empty

  // The button swings that far to the right.
  void Play(SceneObject& button, float distance);
  // The button is back in its place at once.
  void Finish() { shake_.Complete(); }

 private:
  Tween shake_;
};

}  // namespace omnira
