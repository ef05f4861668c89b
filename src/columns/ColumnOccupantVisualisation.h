#pragma once

#include <memory>

#include "columns/ColumnOccupant.h"
#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// A node of the column as a block on the depth meter. It is lent to one node after another.
class ColumnOccupantVisualisation final : public Component {
 public:
  std::shared_ptr<ColumnOccupant> Target;

  // Whether a hook at that height reaches the block, or comes within `coyote` of it.
  bool IsInRangeOfHookAtYPos(float hookY, int coyote) const;
  // It has done its work and the hook flies on.
  void DoNonBlockingConsume();
  // It dangles from the hook.
  void ShowAsClutched();
};

}  // namespace omnira
