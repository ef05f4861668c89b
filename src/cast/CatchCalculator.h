#pragma once

#include <memory>
#include <span>
#include <vector>

#include "cast/ActivePullable.h"
#include "cast/HintedCatch.h"
#include "columns/ColumnOccupant.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// Works out which boxes a cast brings home, and what is in them.
class CatchCalculator final : public Manager<CatchCalculator> {
 public:
  using Boxes = std::vector<Ref<ActivePullable>>;

  // Everything that a cast brings home, in the order in which it is shown.
  Boxes GenerateCatch(const std::vector<std::shared_ptr<ColumnOccupant>>& hookedNodes);
  // The boxes of one node; forced ones come in place of what it would roll.
  Boxes GeneratePullables(const ColumnOccupant& node,
                          std::span<const AugmentedPullableTemplate* const> forcedPullables = {});
  void PopulatePullable(ActivePullable& box, const ColumnOccupant& node);
  // The boxes of a scripted catch, and those of an earlier game.
  Boxes GeneratePullablesFromHint(std::span<const std::shared_ptr<HintedPullable>> tutorialPullables);
  Boxes GeneratePullablesFromHintedCatch(const HintedCatch& pendingCatch);
};

}  // namespace omnira
