/*
 * The two moves and the camera target share no state; each one only passes its own name to
 * NotBuilt.
 */
#include "cast/RaraSpecialPullable.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void RaraSpecialPullable::DoAnim() {
  NotBuilt("RaraSpecialPullable::DoAnim");
}

void RaraSpecialPullable::SinkBack() {
  NotBuilt("RaraSpecialPullable::SinkBack");
}

Vec3 RaraSpecialPullable::GetCameraTarget() const {
  return NotBuilt("RaraSpecialPullable::GetCameraTarget");
}

}  // namespace omnira
