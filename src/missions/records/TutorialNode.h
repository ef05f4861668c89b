#pragma once

#include <memory>
#include <vector>

#include "cast/records/HintedCatch.h"

namespace omnira {

struct AugmentedPullableTemplate;
struct TutorialPullHint;

// A scripted catch: its boxes in the order in which they appear.
struct TutorialNode {
  std::vector<std::shared_ptr<HintedPullable>> TutorialPullables;
  const TutorialPullHint* PullHintParent = nullptr;  // in the earlier scheduler alone

  // An empty box of that kind, as the last one.
  HintedPullable& AddPullable(const AugmentedPullableTemplate& kind);
  // Play never calls this.
  const TutorialPullHint* CompleteNode() const { return PullHintParent; }
};

}  // namespace omnira
