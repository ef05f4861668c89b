/*
 * Runs one flash at a time on a single sprite: colour up, hold, fade to nothing, then hide.
 */
#include "shell/juice/Flasher.h"

namespace omnira {

void Flasher::RequestFlash(Color to, float timeToApex, float holdTime, float timeAfterApex,
                           JuicePriority priority, float delay) {
  // Equal importance is refused too, but only while the earlier flash runs.
  if (flash_.Running() && priority <= priority_) return;
  // Ended before the sprite is activated below, since the OnEnd of a flash hides it.
  flash_.Complete();
  priority_ = priority;
  FlashSprite->Object().SetActive(true);
  FlashSprite->SetColor(to.WithAlpha(0));
  flash_ = tween::Sequence({tween::ColorTo(FlashSprite.Get(), to, timeToApex).Delay(delay),
                            tween::Wait(this, holdTime),
                            tween::ColorTo(FlashSprite.Get(), {0, 0, 0, 0}, timeAfterApex)})
               .OnEnd({this, [this] { FlashSprite->Object().SetActive(false); }});
}

}  // namespace omnira
