#pragma once

#include <string>
#include <vector>

namespace omnira {

// A biome of the depths: where it lies, which boxes it yields and what its report card pays.
struct WreckTemplate {
  int WreckID = 0;  // from 100 on: a special wreck
  std::string WreckName;
  std::vector<std::string> PrimaryPullables;  // box types that a hooked node normally yields
  std::vector<std::string> AllPullables;
  int StartDepth = 0, EndDepth = 0;  // metres
  float MilestoneStartDepth = 0;
  std::string MapSpriteName;
  bool IsProperWreck = false;
  double GradeAReward = 0;  // gold
  double GradeSReward = 0;  // tickets
  bool IsPhantomWreck = false;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("WreckID", self.WreckID);
    visit("WreckName", self.WreckName);
    visit("PrimaryPullables", self.PrimaryPullables);
    visit("AllPullables", self.AllPullables);
    visit("StartDepth", self.StartDepth);
    visit("EndDepth", self.EndDepth);
    visit("MilestoneStartDepth", self.MilestoneStartDepth);
    visit("MapSpriteName", self.MapSpriteName);
    visit("IsProperWreck", self.IsProperWreck);
    visit("GradeAReward", self.GradeAReward);
    visit("GradeSReward", self.GradeSReward);
    visit("IsPhantomWreck", self.IsPhantomWreck);
  }
};

}  // namespace omnira
