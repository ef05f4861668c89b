#pragma once

#include "engine/scene/Ref.h"
#include "foundation/Prelude.h"

namespace omnira {

class RaraSlot;
struct UpgradeTemplate;

// Who sent the player to the ticket machine. The purchase of an offer or a card is taken up again afterwards.
struct RaraInvokerContext {
  Ref<RaraSlot> SlotDuRara;
  const UpgradeTemplate* CardViewCard = nullptr;
  bool Blessing = false;
  bool Dadozudaz = false;
};

}  // namespace omnira
