/*
 * Forwards the calls for a batch of loot to NotBuilt, without collecting anything or keeping the
 * items passed in.
 */
#include "columns/CombinedLootDisplay.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void CombinedLootDisplay::StartBatch() {
  NotBuilt("CombinedLootDisplay::StartBatch");
}

void CombinedLootDisplay::ConsumeMe(ActiveLootItem&) {
  NotBuilt("CombinedLootDisplay::ConsumeMe");
}

void CombinedLootDisplay::AddLootItem(const LootItemTemplate&) {
  NotBuilt("CombinedLootDisplay::AddLootItem");
}

void CombinedLootDisplay::DoBatchFinish(bool) {
  NotBuilt("CombinedLootDisplay::DoBatchFinish");
}

std::vector<RecipeAttempt> CombinedLootDisplay::DoScan() {
  // The result has to convert to a vector of attempts.
  return NotBuilt("CombinedLootDisplay::DoScan");
}

}  // namespace omnira
