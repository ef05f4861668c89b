#pragma once

#include <string>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

// A kind of box: how much it holds, what may be inside and how hard it is to open.
struct PullableTemplate {
  static constexpr char MasterChest[] = "BossChest";
  bool IsMasterChest() const { return PullableName == MasterChest; }

  std::string PullableName;
  int MinBound = 0, MaxBound = 0;  // items in a box, both ends included
  int SpawnWeight = 0;
  std::string SpriteName;
  std::string PrimaryTag;                 // the wreck or tribe that it belongs to
  std::vector<std::string> ContainsTags;  // identity tags of the items that can be inside
  RarityClass Rarity{};
  bool EligibleForHook = false;
  bool EligibleForReportCard = false;  // also for a focus or a catalog
  double BaseHP = 0;
  int HPTierCalc = 0;        // id of the wreck whose boxes give the reference hit points
  int HPDifficultyCalc = 0;  // percent of the reference
  int HPFlatProcession = 0;
  double MinDepthForPullable = 0, MaxDepthForPullable = 0;  // metres; negative: no bound
  int DynamicHPBase = -1;                                   // above 0: hit points come from simulated touches

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PullableName", self.PullableName);
    visit("MinBound", self.MinBound);
    visit("MaxBound", self.MaxBound);
    visit("SpawnWeight", self.SpawnWeight);
    visit("SpriteName", self.SpriteName);
    visit("PrimaryTag", self.PrimaryTag);
    visit("ContainsTags", self.ContainsTags);
    visit("Rarity", self.Rarity);
    visit("EligibleForHook", self.EligibleForHook);
    visit("EligibleForReportCard", self.EligibleForReportCard);
    visit("BaseHP", self.BaseHP);
    visit("HPTierCalc", self.HPTierCalc);
    visit("HPDifficultyCalc", self.HPDifficultyCalc);
    visit("HPFlatProcession", self.HPFlatProcession);
    visit("MinDepthForPullable", self.MinDepthForPullable);
    visit("MaxDepthForPullable", self.MaxDepthForPullable);
    visit("DynamicHPBase", self.DynamicHPBase);
  }
};

}  // namespace omnira
