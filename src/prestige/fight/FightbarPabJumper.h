#pragma once

#include <string>

#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "pets/island/PetView.h"

namespace omnira {

// A pet in a fight. When it is its turn it jumps, and throws its income into the ring.
class FightbarPabJumper final : public Component {
 public:
  std::string PetName;

  // Pops up as one of so many, which stand in rows.
  void Enter(const std::string& petName, int place, int pets);
  void Jump(SceneObject& ring, double income);

 private:
  Widget<PetView> viz{this, "PABParent"};
  Widget<Particles> CollectParticles{this, "CollectParticles"};

  void ThrowCoins(SceneObject& ring);
  void ShowIncome(double income);

  Tween throwing_;
};

}  // namespace omnira
