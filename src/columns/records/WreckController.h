#pragma once

#include <utility>
#include <vector>

#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/scene/Manager.h"
#include "engine/tween/Curve.h"
#include "foundation/Prelude.h"

namespace omnira {

// Knows how often each wreck is met at each depth.
class WreckController final : public Manager<WreckController> {
 public:
  // How much each wreck weighs at a depth in metres.
  std::vector<std::pair<const AugmentedWreckTemplate*, Curve>> WreckCurves;

  // As soon as the store has its wrecks.
  void GenerateMasterChart();
  // All that begin at that depth or above it.
  std::vector<const AugmentedWreckTemplate*> GetWrecksForDepth(int depth) const;
  // A wreck for a node at that depth. Amplified, the likely ones are even likelier.
  const AugmentedWreckTemplate* RollNodeIdentity(int depth, bool properWreckOnly, bool amplifyTerms) const;
};

}  // namespace omnira
