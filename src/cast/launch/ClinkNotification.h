#pragma once

#include "cast/records/ClinkAccuracy.h"
#include "engine/scene/Geometry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// Says how well the button was let go.
class ClinkNotification final : public Component {
 public:
  Widget<Label> ClinkText{this, "ClinkText"};

  static constexpr float UsualSeconds = 0.4f;

  // Above that place of the screen. A super-upgraded one was lucky.
  static void Show(ClinkAccuracy clink, bool isSuperUpgraded, Vec3 place, float seconds = UsualSeconds);
  // A new cast begins, which they say nothing about.
  static void Clear();

 private:
  void SetTo(ClinkAccuracy clink, bool isSuperUpgraded, float seconds);
};

}  // namespace omnira
