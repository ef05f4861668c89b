/*
 * Appends boxes to a scripted catch, each in its own allocation, so a returned reference survives
 * later additions to the list.
 */
#include "missions/records/TutorialNode.h"

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"

namespace omnira {

HintedPullable& TutorialNode::AddPullable(const AugmentedPullableTemplate& kind) {
  const HintedPullable box{.PT = kind.BaseTemplate->PullableName};
  return *TutorialPullables.emplace_back(std::make_shared<HintedPullable>(box));
}

}  // namespace omnira
