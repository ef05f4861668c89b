#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widget.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The button that casts, with the hook or treasure map that the next cast uses.
class CastButton : public Manager<CastButton> {
 public:
  Widget<CanvasGroup> AllGroup{this, "CastButton"};  // the whole button

  void ShowCast();
  void HideCast();
  // Shows the map that lies on top now.
  void CheckYourself() { NotBuilt("CastButton::CheckYourself"); }
  // A text that rises from the button; without one it says that the wait for a charge got shorter.
  void ProcRC(std::string_view /*customText*/) { NotBuilt("CastButton::ProcRC"); }
  // Presents a golden map that has just come.
  void SpecialShowerDisplay() { NotBuilt("CastButton::SpecialShowerDisplay"); }

 private:
  void Fade(float alpha);
};

}  // namespace omnira
