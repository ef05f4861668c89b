#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// Says that the island level allows no longer throw.
class IslandLevelCappedNot final : public Component {
 public:
  // It is gone afterwards.
  void Popper();
};

}  // namespace omnira
