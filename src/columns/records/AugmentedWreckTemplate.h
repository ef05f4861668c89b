#pragma once

#include "foundation/RollChart.h"

namespace omnira {

struct AugmentedPullableTemplate;
struct WreckTemplate;

// A wreck with the charts of the boxes that it yields.
struct AugmentedWreckTemplate {
  const WreckTemplate* BaseWreck = nullptr;
  RollChart<const AugmentedPullableTemplate*> PrimaryOnlyPullables;
  RollChart<const AugmentedPullableTemplate*> Pullables;

  void Compile();
  // A box that is found at that depth; -1 stands for how far the launcher throws without passing bonuses.
  // None where the wreck has no boxes.
  const AugmentedPullableTemplate* RollPrimaryPullable(float depth, bool ignoreDepthCheck) const;
  const AugmentedPullableTemplate* RollPullable(float depth) const;
  double GetGradeSReward() const;
};

}  // namespace omnira
