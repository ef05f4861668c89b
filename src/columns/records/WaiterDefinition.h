#pragma once

#include "foundation/RarityClass.h"

namespace omnira {

enum class WaiterType : int { CoinBox = 0, GemBox = 1, HybridBox = 2, Rara = 3, FossilBox = 4, Boss = 5 };

// A sonar box: it becomes a node of the column once the hook has travelled far enough.
struct WaiterDefinition {
  bool Ready = false;
  double MetersRemaining = 0;
  WaiterType MyType{};
  RarityClass Rarity{};

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Ready", self.Ready);
    visit("MetersRemaining", self.MetersRemaining);
    visit("MyType", self.MyType);
    visit("Rarity", self.Rarity);
  }
};

}  // namespace omnira
