/*
 * Keeps a shared hold on a timed event and sets the image's fill from it at each step, without
 * counting time itself.
 */
#include "pets/care/CooldownCount.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

namespace omnira {

void CooldownCount::InitToCooldown(std::shared_ptr<const TimedEvent> cooldown) {
  WatchedCooldown = std::move(cooldown);
  OnStep();
}

void CooldownCount::OnStep() {
  const TimedEvent* left = WatchedCooldown.get();
  // No event or a duration of 0 gives an empty fill and no division; 30 of 120 seconds left gives
  // 0.25.
  const bool runs = left && left->CooldownDuration > 0;
  Object().Get<Image>().SetFillAmount(runs ? left->TimeRemaining / left->CooldownDuration : 0);
}

}  // namespace omnira
