#pragma once

namespace omnira {

// A launcher rank, bought for gold one after the other.
struct CatapultRank {
  bool IsMajor = false;
  int Level = 0;
  int TargetALvl = 0;  // island level that it belongs to
  double GoldCost = 0;
  int ExperienceGain = 0;
  float PowerRankedValue = 0;   // base launch distance
  double ValueRankedValue = 0;  // percent on the value of boxes

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("IsMajor", self.IsMajor);
    visit("Level", self.Level);
    visit("TargetALvl", self.TargetALvl);
    visit("GoldCost", self.GoldCost);
    visit("ExperienceGain", self.ExperienceGain);
    visit("PowerRankedValue", self.PowerRankedValue);
    visit("ValueRankedValue", self.ValueRankedValue);
  }
};

}  // namespace omnira
