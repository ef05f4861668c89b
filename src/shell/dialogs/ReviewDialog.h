#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Asks how the player likes the game. A desktop has no store to pass it on to.
class ReviewDialog final : public Component {
 public:
  void OnCreated() override;

 private:
  Widgets<Button> Stars{this, "Star"};
  Widget<Button> Close{this, "Close"};

  void Rate(int stars);
};

}  // namespace omnira
