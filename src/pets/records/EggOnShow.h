#pragma once

#include <string>

#include "engine/scene/Callback.h"
#include "foundation/Prelude.h"

namespace omnira {

// An egg that was paid for or taken, and whose pet isn't on the island yet. Its hatch is counted already.
struct EggOnShow {
  std::string PetName, EggName;
  Callback<> WhenPlaced;  // not saved: it belongs to what the egg came from

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PetName", self.PetName);
    visit("EggName", self.EggName);
  }
};

}  // namespace omnira
