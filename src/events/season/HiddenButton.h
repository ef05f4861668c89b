#pragma once

#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lies over Tobble, who hides on another screen each day of the season. Whoever taps it has found him.
class HiddenButton final : public Component {
 public:
  ButtonWidget TheButton{this, "HiddenImageButton", &HiddenButton::ButtonClick};

  void ButtonClick();
};

}  // namespace omnira
