/*
 * Moves its object sideways by speed and frame time, and takes one repeat length off when the
 * advancement has passed it.
 */
#include "shell/dormant/BatchingScrollingBackground.h"

#include "engine/scene/Time.h"
#include "foundation/Transforms.h"

namespace omnira {

void BatchingScrollingBackground::OnStep() {
  constexpr float StartX = -60;
  CurrentAdvancement += Time::Delta() * AdvanceSpeed;
  // Multiplying by the speed makes the test work both ways, if the reset has the sign of the
  // speed. At speed -2 and reset -20, an advancement of -20.5 gives 1, so it becomes -0.5 and the
  // overshoot is kept.
  if ((CurrentAdvancement - AdvancementReset) * AdvanceSpeed > 0) CurrentAdvancement -= AdvancementReset;
  SetLocalX(Object(), StartX + CurrentAdvancement);
}

}  // namespace omnira
