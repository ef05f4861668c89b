#pragma once

namespace omnira {

// What a value tier is worth. An item's gold moves along these rows with its box level.
struct TierValueHelperTemplate {
  int Tier = 0;
  double MassageValue = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Tier", self.Tier);
    visit("MassageValue", self.MassageValue);
  }
};

}  // namespace omnira
