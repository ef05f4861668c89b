#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "foundation/Prelude.h"

namespace omnira {

// The merchant in her box: she rises from it with her offers and sinks back when the player has done.
class RaraSpecialPullable final : public Component {
 public:
  void DoAnim();
  void SinkBack();
  Vec3 GetCameraTarget() const;
};

}  // namespace omnira
