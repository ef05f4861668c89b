#include "cast/records/HintedCatch.h"

#include "foundation/definitions/Database.h"

namespace omnira {

const AugmentedPullableTemplate& HintedPullable::GetPullableTemplate() const {
  return Database::Get()->GetPullableByName(PT);
}

}  // namespace omnira
