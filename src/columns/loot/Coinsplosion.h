#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Geometry.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"
#include "state/player/PendingGains.h"

namespace omnira {

// Coins that burst out and fly home. So much gold is banked when they have arrived.
//
//   Coinsplosion::CreateOnScreen(button.Position()).Go(100);
class Coinsplosion final : public Component {
 public:
  Ref<SceneObject> ReroutePositon;  // where they fly, if not to the island's level

  static Coinsplosion& CreateInWorld(Vec3 place);  // never in play
  static Coinsplosion& CreateOnScreen(Vec3 place);
  // Before it goes.
  void SwitchToTickets();
  void Go(int amount);
  // The same for gold that was promised before.
  void Go(int amount, PendingGains::Gain gold);

 private:
  Routine Burst(int amount, PendingGains::Gain gold);

  Ref<Particles> coins_;
};

}  // namespace omnira
