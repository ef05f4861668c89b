#pragma once

#include <string>

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class qzReactiveButtonMode : int { DoNothing = 0, ShakeHead = 1 };

// What a button answers that can't be pressed now: it shakes its head, and may say why.
class Refusal {
 public:
  qzReactiveButtonMode ReactionMode = qzReactiveButtonMode::ShakeHead;
  std::string PopupString;  // shown as a small notice, unless it is empty

  // The button swings that far to the right.
  void Play(SceneObject& button, float distance);
  // The button is back in its place at once.
  void Finish() { shake_.Complete(); }

 private:
  Tween shake_;
};

}  // namespace omnira
