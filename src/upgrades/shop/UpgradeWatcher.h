#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

struct WreckTemplate;

// Unlocks upgrade cards when the counter that each of them watches gets far enough.
class UpgradeWatcher : public Manager<UpgradeWatcher> {
 public:
  void DoInit() { NotBuilt("UpgradeWatcher::DoInit"); }
  // The hint says where a pop-up comes from; a silent unlock shows none.
  void NotifyUnlockEvent(std::string_view /*eventName*/, int /*newValue*/,
                         std::string_view /*notifierSourceHint*/ = {}, bool /*silent*/ = false) {
    NotBuilt("UpgradeWatcher::NotifyUnlockEvent");
  }
  void NotifyUnlockEvent(std::string_view /*eventName*/, double /*newValue*/,
                         std::string_view /*notifierSourceHint*/ = {}, bool /*silent*/ = false) {
    NotBuilt("UpgradeWatcher::NotifyUnlockEvent");
  }
  // The first catch from a milestone is celebrated with coins.
  void DoBiomeCoinBoost(const WreckTemplate& /*wreck*/) { NotBuilt("UpgradeWatcher::DoBiomeCoinBoost"); }
};

}  // namespace omnira
