/*
 * Passes its own name to NotBuilt and ignores all three arguments.
 */
#include "cast/MeterHinter.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void MeterHinter::SyncTo(MeterHintType, double, const WreckTemplate*) {
  NotBuilt("MeterHinter::SyncTo");
}

}  // namespace omnira
