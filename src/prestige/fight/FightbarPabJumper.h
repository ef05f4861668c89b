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
  float cd = 0;  // taps until it is due

  // Pops up as one of so many, which stand in rows.
  void Enter(const std::string& petName, int place, int pets);
  // What a jump is worth.
  double Income() const;
  void Jump(SceneObject& ring, double income);

 private:
  Widget<PetView> viz{this, "PABParent"};
  Widget<Particles> CollectParticles{this, "CollectParticles"};

  void ThrowCoins(SceneObject& ring);
  void ShowIncome(double income);

  std::string petName_;
  Tween throwing_;
};

}  // namespace omnira
