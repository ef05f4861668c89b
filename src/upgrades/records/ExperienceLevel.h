#pragma once

namespace omnira {

// What the launcher can do at a level of its experience.
struct ExperienceLevel {
  int LevelNumber = 0;
  int RequiredExperience = 0;
  double BasePower = 0;  // launch distance
  int BaseValue = 0;     // percent on the value of boxes
  int BaseSpeed = 0;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("LevelNumber", self.LevelNumber);
    visit("RequiredExperience", self.RequiredExperience);
    visit("BasePower", self.BasePower);
    visit("BaseValue", self.BaseValue);
    visit("BaseSpeed", self.BaseSpeed);
  }
};

}  // namespace omnira
