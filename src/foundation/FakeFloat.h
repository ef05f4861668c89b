#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

// Lets its object roll and bob about its parent, as a box does on the water.
class FakeFloat : public Component {
 public:
  // Degrees and units from one end to the other, and how fast it goes there.
  float RollRate = 0.15f, RollMag = 20;
  float BobRate = 0.5f, BobMag = 0.1f, XMag = 0.06f;

  void OnFirstRun() override;
  void OnStep() override;

 private:
  float seed_ = 0;
};

}  // namespace omnira
