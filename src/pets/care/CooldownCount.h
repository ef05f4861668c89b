#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"
#include "state/records/TimedEvent.h"

namespace omnira {

// The part of a cooldown that is left, as the fill of its widget's image.
class CooldownCount final : public Component {
 public:
  std::shared_ptr<const TimedEvent> WatchedCooldown;

  // Of one that begins now. Play never calls this.
  void DisplayCooldown(std::shared_ptr<const TimedEvent> cooldown) { InitToCooldown(std::move(cooldown)); }
  // Without one it isn't seen.
  void InitToCooldown(std::shared_ptr<const TimedEvent> cooldown);

  void OnStep() override;
};

}  // namespace omnira
