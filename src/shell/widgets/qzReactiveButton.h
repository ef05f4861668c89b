#pragma once

#include "engine/ui/Button.h"
#include "foundation/Prelude.h"
#include "shell/widgets/Refusal.h"

namespace omnira {

// The game's button: it also answers a press while it can't be pressed.
//
// One that repeats while it is held listens to `qzPointerDown` and `qzPointerUp`, and swallows the click that
// ends a long hold.
class qzReactiveButton final : public Button {
 public:
  Refusal WhenRefused;
  Event<>&qzPointerDown = Pressed, &qzPointerUp = Released;

  void SetInteractable(bool interactable) override { SetClickAllowed(interactable); }
  void SetClickAllowed(bool newValue) { Button::SetInteractable(newValue); }
  // A shake of its head ends, and it is back in its place.
  void ForceFinishTween() { WhenRefused.Finish(); }
  void SwallowNextClick(float withinSeconds);

  void OnDeactivated() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  double swallowsUntil_ = 0;
};

}  // namespace omnira
