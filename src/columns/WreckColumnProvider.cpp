#include "columns/WreckColumnProvider.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void WreckColumnProvider::SyncUp() {
  NotBuilt("WreckColumnProvider::SyncUp");
}

}  // namespace omnira
