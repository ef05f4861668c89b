/*
 * Generating, purging, updating and removing wrecks each go to NotBuilt under the method's own
 * name, with the arguments unused.
 */
#include "columns/WreckColumn.h"

#include "foundation/NotBuilt.h"

namespace omnira {

// WreckColumnProvider::SyncUp calls this on a column it has just created and already made the
// active one.
void WreckColumn::GenerateFromMap(std::shared_ptr<TreasureMap>) {
  NotBuilt("WreckColumn::GenerateFromMap");
}

void WreckColumn::DoWreckpurge(float) {
  NotBuilt("WreckColumn::DoWreckpurge");
}

void WreckColumn::DoCastGenerations(int, float, float) {
  NotBuilt("WreckColumn::DoCastGenerations");
}

void WreckColumn::UpdateMilestones() {
  NotBuilt("WreckColumn::UpdateMilestones");
}

void WreckColumn::UpdateStattacos() {
  NotBuilt("WreckColumn::UpdateStattacos");
}

void WreckColumn::IdentifyAll() {
  NotBuilt("WreckColumn::IdentifyAll");
}

// Hands back whatever NotBuilt converts to, with no lookup in the column.
std::shared_ptr<ColumnOccupant> WreckColumn::GetMilestoneOccupant() const {
  return NotBuilt("WreckColumn::GetMilestoneOccupant");
}

void WreckColumn::GenerateFromWaiter(const WaiterDefinition&, float) {
  NotBuilt("WreckColumn::GenerateFromWaiter");
}

void WreckColumn::RemoveWreckFromColumn(const std::shared_ptr<ColumnOccupant>&, TreasureMap*) {
  NotBuilt("WreckColumn::RemoveWreckFromColumn");
}

}  // namespace omnira
