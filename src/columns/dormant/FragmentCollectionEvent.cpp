/*
 * Picks one of the pieces not yet attained, each listed once. Pieces are told apart by address, so
 * the set must point into TargetCollection's own Fragments.
 */
#include "columns/dormant/FragmentCollectionEvent.h"

#include <vector>

#include "foundation/Collections.h"

namespace omnira {

const Fragment* FragmentCollectionEvent::GetRandomUnattainedFragmentInThisCollection() const {
  std::vector<const Fragment*> missing;
  for (const Fragment& piece : TargetCollection->Fragments)
    if (!AttainedFragments.contains(&piece)) missing.push_back(&piece);
  return missing.empty() ? nullptr : GetRandom(missing);
}

}  // namespace omnira
