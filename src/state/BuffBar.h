#pragma once

#include <memory>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "state/Buff.h"

namespace omnira {

// Shows the player's buffs with what is left of them.
class BuffBar : public Manager<BuffBar> {
 public:
  void PotentiallyRegister(const std::shared_ptr<Buff>&) { NotBuilt("BuffBar::PotentiallyRegister"); }
  // The new one has the old one's identifier.
  void PotentiallyReplace(const std::shared_ptr<Buff>&, const Buff&) {
    NotBuilt("BuffBar::PotentiallyReplace");
  }
  void PotentiallyUnregisterBuff(const Buff&) { NotBuilt("BuffBar::PotentiallyUnregisterBuff"); }
};

}  // namespace omnira
