#pragma once

#include "engine/scene/Geometry.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// Follows a cast: close to the launcher while it is drawn, far out with the hook, and home again.
class CastCamera {
 public:
  void ApproachLauncher(bool hurries);
  void FollowHookTo(Vec3 place);
  void ReturnHome();
  void Stop();

 private:
  Tween move_, zoom_;
};

}  // namespace omnira
