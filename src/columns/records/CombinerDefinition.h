#pragma once

#include <vector>

namespace omnira {

struct LootItemTemplate;

// The items that went into the combo batch in progress.
struct CombinerDefinition {
  std::vector<LootItemTemplate> CurrentItems;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("CurrentItems", self.CurrentItems);
  }
};

}  // namespace omnira
