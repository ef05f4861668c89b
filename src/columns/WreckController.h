#pragma once

#include "columns/AugmentedWreckTemplate.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Knows how often each wreck is met at each depth.
class WreckController final : public Manager<WreckController> {
 public:
  // A wreck for a node at that depth. Amplified, the likely ones are even likelier.
  const AugmentedWreckTemplate* RollNodeIdentity(int depth, bool properWreckOnly, bool amplifyTerms);
};

}  // namespace omnira
