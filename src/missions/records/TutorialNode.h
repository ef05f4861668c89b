#pragma once

#include <memory>
#include <vector>

#include "cast/records/HintedCatch.h"

namespace omnira {

// A scripted catch: its boxes in the order in which they appear.
struct TutorialNode {
  std::vector<std::shared_ptr<HintedPullable>> TutorialPullables;
};

}  // namespace omnira
