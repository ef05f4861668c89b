#pragma once

#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

// How a screen comes, steps back behind another one, and goes, also while the game stands still.
class qzCanvasEffects final : public Component {
 public:
  void DoFancyAppear() { DoFancyAppearAtLocation({}); }
  void DoFancyAppearAtLocation(Vec3 place);
  // Takes the screen off the stack at once; it is inactive when it can't be seen any more.
  void DoFancyDisappearInactivateAndUnmanage(Callback<> AboutToInactivateCallback = {});

  void GoToStack();
  void Unstack();

 private:
  // A screen that comes back while it goes must not be switched off by the old change.
  void StopChange();
};

}  // namespace omnira
