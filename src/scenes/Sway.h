#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// Moves its object in the wind, to and fro about how it stands.
class Sway final : public Component {
 public:
  Sway(float degrees, float seconds, float phase = 0) : degrees_(degrees), seconds_(seconds), phase_(phase) {}

  void OnCreated() override;
  void OnStep() override;

 private:
  float degrees_, seconds_, phase_;  // the phase in rounds
  float rest_ = 0;
};

}  // namespace omnira
