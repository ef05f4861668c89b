/*
 * Ping hands its own name to NotBuilt and ignores the definition.
 */
#include "columns/StattacoNotification.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void StattacoNotification::Ping(const StattacoDefinition&) {
  NotBuilt("StattacoNotification::Ping");
}

}  // namespace omnira
