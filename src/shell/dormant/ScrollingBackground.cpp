/*
 * Sets the width of a tiled sprite from the time since the scene loaded, so no progress is stored
 * between frames.
 */
#include "shell/dormant/ScrollingBackground.h"

#include <cmath>

#include "engine/scene/Time.h"

namespace omnira {

void ScrollingBackground::OnStep() {
  // With a rate of 2 and a modulo of 5, ten seconds give 6, which wraps to 1.
  const auto scrolled = float(std::fmod(Time::SinceSceneLoad() * ScrollRate * 0.3, modulo));
  TiledSprite->SetSize({baseAmount + scrolled, ySize});
}

}  // namespace omnira
