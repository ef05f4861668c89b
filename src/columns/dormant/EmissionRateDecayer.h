#pragma once

#include <algorithm>

#include "engine/scene/Time.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets particles die down.
class EmissionRateDecayer final : public Component {
 public:
  Ref<Particles> Target;
  float DecayRate = 0;  // particles a second, lost in a second

  void OnStep() override { Target->Rate = std::max(0.f, Target->Rate - DecayRate * Time::Delta()); }
};

}  // namespace omnira
