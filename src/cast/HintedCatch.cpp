/*
 * Looks up the box's template in the database by its PT name, afresh on each call.
 */
#include "cast/HintedCatch.h"

#include "foundation/Database.h"

namespace omnira {

const AugmentedPullableTemplate& HintedPullable::GetPullableTemplate() const {
  return Database::Get()->GetPullableByName(PT);
}

}  // namespace omnira
