/*
 * Beginning, checking and ending a trail each only pass their own name to NotBuilt; no state is
 * kept.
 */
#include "cast/Trailer.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void Trailer::BeginTrailing() {
  NotBuilt("Trailer::BeginTrailing");
}

void Trailer::CheckCollisions() {
  NotBuilt("Trailer::CheckCollisions");
}

void Trailer::EndTrail() {
  NotBuilt("Trailer::EndTrail");
}

}  // namespace omnira
