#pragma once

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"

namespace omnira {

class qzCanvas;

// Lies over Tobble, who hides on another screen each day of the season. Whoever taps it has found him.
class HiddenButton final : public Manager<HiddenButton> {
 public:
  ButtonWidget TheButton{this, "HiddenImageButton", &HiddenButton::ButtonClick};

  // Hides him on that screen, if today he is there and the player looks for him.
  void HiddenItemCheck(const qzCanvas& incomingCanvas);
  void ButtonClick();

  void OnCreated() override;

 private:
  void FollowTo(const qzCanvas* liveScreen);
  void ParkHiddenObject();
};

}  // namespace omnira
