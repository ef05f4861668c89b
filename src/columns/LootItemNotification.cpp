/*
 * SetTo, SetColorsForRarity and Pop each pass their own name to NotBuilt; item, source, rarity and
 * time go unused.
 */
#include "columns/LootItemNotification.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void LootItemNotification::SetTo(const ActiveLootItem&, LootItemSource, bool) {
  NotBuilt("LootItemNotification::SetTo");
}

void LootItemNotification::SetColorsForRarity(RarityClass) {
  NotBuilt("LootItemNotification::SetColorsForRarity");
}

void LootItemNotification::Pop(float) {
  NotBuilt("LootItemNotification::Pop");
}

}  // namespace omnira
