#pragma once

#include <string>

namespace omnira {

enum class GainKind : int;

// Something that the player has earned, while it flies, counts or waits for its show (see `PendingGains`).
struct OwedGain {
  GainKind Kind{};
  std::string Name;
  double Amount = 0;
  std::string Pet;
  int Type = 0;  // of the prize, the perk or the accumulator

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Kind", self.Kind);
    visit("Name", self.Name);
    visit("Amount", self.Amount);
    visit("Pet", self.Pet);
    visit("Type", self.Type);
  }
};

}  // namespace omnira
