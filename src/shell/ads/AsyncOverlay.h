#pragma once

#include "engine/ui/Image.h"
#include "foundation/Prelude.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Screen.h"

namespace omnira {

// Tells the player to wait while somebody outside is asked. It lies above the stack of screens.
class AsyncOverlay final : public Screen<AsyncOverlay, Component> {
 public:
  void Appear();
  void Disappear();
  void OnCreated() override;

 private:
  PressBlock IsBlocking;
  Widget<Image> Darkener{this, "Darkener"};
  Widget<Image> SpinnerBack{this, "SpinnerBack"}, SpinnerFront{this, "SpinnerFront"};
};

}  // namespace omnira
