/*
 * Spawn hands its own name to NotBuilt and uses neither argument.
 */
#include "columns/ItemBubble.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void ItemBubble::Spawn(const PetTemplate&, Vec3) {
  NotBuilt("ItemBubble::Spawn");
}

}  // namespace omnira
