/*
 * SetDistance hands its own name to NotBuilt and ignores the metres.
 */
#include "columns/UniversalDistanceIndicator.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void UniversalDistanceIndicator::SetDistance(float) {
  NotBuilt("UniversalDistanceIndicator::SetDistance");
}

}  // namespace omnira
