#pragma once

#include "engine/device/Consent.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// One thing that the player may say no to.
class ConsentRow final : public Component {
 public:
  Widget<Label> Title{this, "Title"}, Description{this, "Description"};
  Widget<Toggle> Choice{this, "Choice"};
};

// All that may be done with the player's data, each with a toggle. A change counts at once.
class ConsentDialog final : public Component {
 public:
  void Show(Consent& consent, bool dismissible);

 private:
  Widget<SceneObject> Rows{this, "Rows"};
  Widget<Button> Done{this, "Done"}, Close{this, "Close"};
};

}  // namespace omnira
