#pragma once

#include "engine/ui/Button.h"
#include "foundation/Prelude.h"
#include "shell/widgets/Refusal.h"

namespace omnira {

// The game's button: it also answers a press while it can't be pressed.
//
// One that repeats while it is held listens to `Pressed` and `Released`, and swallows the click that ends a
// long hold.
class qzReactiveButton final : public Button {
 public:
  Refusal WhenRefused;

  void SwallowNextClick(float withinSeconds);

  void OnDeactivated() override;
  void OnPointerClick(PointerEvent& event) override;

 private:
  double swallowsUntil_ = 0;
};

}  // namespace omnira
