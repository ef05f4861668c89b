#pragma once

#include "engine/scene/Component.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// A pet that walks about on the island.
class CreatureIslandActor : public Component {
 public:
  // Shows what it has just earned. The gold is banked elsewhere.
  void IncomeProc(double /*forValue*/) { NotBuilt("CreatureIslandActor::IncomeProc"); }
  // It soon blows a bubble again.
  void ResetBubbleTimer() { NotBuilt("CreatureIslandActor::ResetBubbleTimer"); }
};

}  // namespace omnira
