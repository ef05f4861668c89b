#pragma once

#include <vector>

#include "cast/ActivePullable.h"
#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

struct HintedCatch;

// Works out which boxes a cast brings home.
class CatchCalculator : public Manager<CatchCalculator> {
 public:
  // The boxes of a scripted catch.
  std::vector<Ref<ActivePullable>> GeneratePullablesFromHintedCatch(const HintedCatch& /*hinted*/) {
    return NotBuilt("CatchCalculator::GeneratePullablesFromHintedCatch");
  }
};

}  // namespace omnira
