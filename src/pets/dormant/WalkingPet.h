#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace omnira {

class FingerTappable;
struct PetTemplate;

// Makes any object stand in for Egghog: it can be tapped and blows bubbles. The island has its actors
// instead.
class WalkingPet final : public Component {
 public:
  const PetTemplate* MyTemplate = nullptr;
  Ref<FingerTappable> Invoker;
  float BubbleTimer = 9999;  // seconds

  void OnFirstRun() override;
  void OnStep() override;
};

}  // namespace omnira
