/*
 * Fades the button in or out, while its answer to touches switches at once.
 */
#include "cast/CastButton.h"

#include "engine/tween/Tween.h"

namespace omnira {

void CastButton::ShowCast() {
  Fade(1);
  CheckYourself();
}

void CastButton::HideCast() {
  Fade(0);
}

void CastButton::Fade(float alpha) {
  AllGroup->CatchesRays = alpha > 0;
  // Ends a fade still under way, which would pull the alpha elsewhere.
  tween::Kill(AllGroup.Get());
  tween::FadeTo(AllGroup.Get(), alpha, 0.1f);
}

}  // namespace omnira
