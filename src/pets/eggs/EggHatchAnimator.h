#pragma once

#include "foundation/NotBuilt.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct LootItemTemplate;
struct PetTemplate;

// Turns an egg into a pet.
class EggHatchAnimator final : public Screen<EggHatchAnimator, Component> {
 public:
  int CurrentProgress = 0;

  // The callback runs when the pet is placed.
  void ShowEggHatch(const PetTemplate& /*forPet*/, const LootItemTemplate& /*originEgg*/,
                    Callback<> /*callback*/ = {}) {
    NotBuilt("EggHatchAnimator::ShowEggHatch");
  }
  void QuickHooray() { NotBuilt("EggHatchAnimator::QuickHooray"); }
  void PlaceClick() { NotBuilt("EggHatchAnimator::PlaceClick"); }
};

}  // namespace omnira
