#pragma once

#include "engine/scene/Component.h"
#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

class ActivePullable;

// A bomb beside a caught box. It nearly always blows up the box with all that is in it; now and then it only
// opens it.
class BombButton final : public Component {
 public:
  static BombButton& AttachTo(ActivePullable& box);
  void BombButton_OnTap();

 private:
  Ref<ActivePullable> box_;
  Ref<Sprite> picture_;
};

}  // namespace omnira
