#pragma once

#include <string>

namespace omnira {

// An island level: what it takes to reach it and what it allows.
struct AdvancementLevelTemplate {
  int AdvancementLevel = 0;
  int MaxLaunch = 0;  // cap of the launch distance
  int BaseReelSpeed = 0;
  std::string RewardType;  // "Card": RewardString names the upgrade card that comes with the level
  std::string RewardString;
  double EarningRequired = 0;
  double MassagedEarningRequired = 0;    // island points at which it is reached
  int AdditiveValueBonus = 0;            // percent on item values
  double GraduationTestRequirement = 0;  // gold that the fight for this level must collect
  double GraduationDecrementRate = 0;
  int HeadStattaco = 0;  // highest depth bonus that is offered
  double JustGoldRequired = 0;

  double GetMassagedEarningRequired() const { return MassagedEarningRequired; }  // never in play

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("AdvancementLevel", self.AdvancementLevel);
    visit("MaxLaunch", self.MaxLaunch);
    visit("BaseReelSpeed", self.BaseReelSpeed);
    visit("RewardType", self.RewardType);
    visit("RewardString", self.RewardString);
    visit("EarningRequired", self.EarningRequired);
    visit("MassagedEarningRequired", self.MassagedEarningRequired);
    visit("AdditiveValueBonus", self.AdditiveValueBonus);
    visit("GraduationTestRequirement", self.GraduationTestRequirement);
    visit("GraduationDecrementRate", self.GraduationDecrementRate);
    visit("HeadStattaco", self.HeadStattaco);
    visit("JustGoldRequired", self.JustGoldRequired);
  }
};

}  // namespace omnira
