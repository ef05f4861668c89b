#pragma once

#include <set>

#include "columns/records/FragmentCollectionTemplate.h"

namespace omnira {

// A collection that the player has begun, with the pieces found so far. It isn't saved.
struct FragmentCollectionEvent {
  const FragmentCollectionTemplate* TargetCollection = nullptr;
  std::set<const Fragment*> AttainedFragments;

  bool IsComplete() const { return AttainedFragments.size() == TargetCollection->Fragments.size(); }
  // None when it is complete.
  const Fragment* GetRandomUnattainedFragmentInThisCollection() const;
};

}  // namespace omnira
