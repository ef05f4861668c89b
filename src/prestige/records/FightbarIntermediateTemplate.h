#pragma once

#include <string>

namespace omnira {

enum class IntermediateRewardType : int { Gold = 1, Tickets = 2, Enchantment = 3, Items = 4, Buff = 5 };

// A present on the ring of a graduation fight, paid once when the bar passes it.
struct FightbarIntermediateTemplate {
  int IntermediateID = 0;
  int TargetAL = 0;  // island level that is being left
  IntermediateRewardType RewardType{};
  std::string StringRewardValue;  // item or buff
  int IntRewardValue = 0;         // number of items
  double DoubleRewardValue = 0;   // gold, tickets or enchantment points
  float BarPosition = 0;          // 0 to 1
  int DeclaredRarity = 0;         // look of the present, 1 to 5

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("IntermediateID", self.IntermediateID);
    visit("TargetAL", self.TargetAL);
    visit("RewardType", self.RewardType);
    visit("StringRewardValue", self.StringRewardValue);
    visit("IntRewardValue", self.IntRewardValue);
    visit("DoubleRewardValue", self.DoubleRewardValue);
    visit("BarPosition", self.BarPosition);
    visit("DeclaredRarity", self.DeclaredRarity);
  }
};

}  // namespace omnira
