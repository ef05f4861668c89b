#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Keeps halves of the HUD from looking out behind a screen. Its buttons and signs fade under any screen but a
// lesson, which may point at them; gold and income stay for as long as no panel reaches up to them.
class HudRetreat final : public Component {
 public:
  void OnStep() override;

 private:
  Widget<CanvasGroup> Controls{this, "Controls"};
  Widget<CanvasGroup> Bank{this, "Bank"};
  Widget<CanvasGroup> Income{this, "Income"};
};

}  // namespace omnira
