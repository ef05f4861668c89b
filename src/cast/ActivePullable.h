#pragma once

#include "engine/scene/Component.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// A caught box that waits to be tapped open.
class ActivePullable : public Component {
 public:
  // The taps that an opened lid went on taking while the player was away.
  void TakeTimeDamage(float /*timeAway*/) { NotBuilt("ActivePullable::TakeTimeDamage"); }
};

}  // namespace omnira
