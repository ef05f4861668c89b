#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widget.h"
#include "foundation/Prelude.h"

namespace omnira {

// A distance in large digits.
class UniversalDistanceIndicator final : public Component {
 public:
  Widget<CanvasGroup> FadeGroup{this, "FadeGroup"};

  void SetDistance(float metres);
};

}  // namespace omnira
