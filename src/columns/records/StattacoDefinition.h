#pragma once

#include <string>

namespace omnira {

// A bonus that waits at a fixed depth and is claimed by the first hook that passes it.
struct StattacoDefinition {
  static constexpr char FlatGold[] = "FlatGold", GoldIncome[] = "GoldIncome", TestSpeed[] = "TestSpeed";

  int ID = 0;
  float Depth = 0;
  std::string Identity;  // one of these three
  double Value = 0;
  int SizeTier = 0;  // 1 to 3

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("ID", self.ID);
    visit("Depth", self.Depth);
    visit("Identity", self.Identity);
    visit("Value", self.Value);
    visit("SizeTier", self.SizeTier);
  }
};

}  // namespace omnira
