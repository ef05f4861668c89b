#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "foundation/Prelude.h"

namespace omnira {

enum class qzReactiveButtonMode : int { DoNothing = 0, ShakeHead = 1 };

// A button that answers also while it can't be pressed: it shakes its head, and may say why.
//
// One that repeats while it is held listens to `Pressed` and `Released`, and swallows the click that ends a
// long hold.
class qzReactiveButton final : public Button {
 public:
  qzReactiveButtonMode ReactionMode = qzReactiveButtonMode::ShakeHead;
  // Shown as a small notice by a refused click; only with severity 1.
  int PopupSeverity = 0;
  std::string PopupString;

  void SwallowNextClick(float withinSeconds);
  // The shaking head is back in its place at once.
  void ForceFinishTween() { reactionTween_.Complete(); }

  void OnDeactivated() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  void Refuse();

  Tween reactionTween_;
  double swallowsUntil_ = 0;
};

}  // namespace omnira
