#pragma once

#include <vector>

#include "columns/records/LootItemTemplate.h"

namespace omnira {

// The items that went into the combo batch in progress.
struct CombinerDefinition {
  std::vector<LootItemTemplate> CurrentItems;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("CurrentItems", self.CurrentItems);
  }
};

}  // namespace omnira
