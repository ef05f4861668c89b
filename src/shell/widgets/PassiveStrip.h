#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// The stripes that drift along the filled part of a bar. Lies in the bar's slider.
class PassiveStrip final : public Component {
 public:
  float scrollRate = -0.2f;  // lengths of the bar in a second

  void OnStep() override;
  void Appear();
  void Disappear();

 private:
  float xRect_ = 0;  // how far they have come, in lengths of the bar
};

}  // namespace omnira
