#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"

namespace omnira {

// A number of the launcher on its way up, large and green for as long as it counts. Target and rate may
// change on the way.
struct BoostCount {
  int AtRest = 0, Target = 0;
  float PerSecond = 0;

  // Ends at rest on the target. `ticked` hears of each number before that one.
  Routine Run(Ref<Label> label, std::string suffix = {}, Callback<> ticked = {});
};

}  // namespace omnira
