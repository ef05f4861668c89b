#pragma once

#include <string>
#include <vector>

namespace omnira {

// A goal that a pet can set. The value to reach rises with the pet's goal level.
struct PetGoalerDefinition {
  std::string GoalerDefinitionName;
  std::string GoalerFriendlyText;        // "$" and "@" stand for the required value
  int MinTierRoll = 0, MaxTierRoll = 0;  // goal levels that may roll it, the second one excluded
  std::string DataType;                  // "Int" or "Double"
  std::string StatToCheck;
  std::vector<double> GoalerRequirements;  // for goal level 1, 2 ...

  // What so many claimed goals make of a pet's income.
  static double GetMutiplierForGoalerIncrementsCompleted(int increments);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("GoalerDefinitionName", self.GoalerDefinitionName);
    visit("GoalerFriendlyText", self.GoalerFriendlyText);
    visit("MinTierRoll", self.MinTierRoll);
    visit("MaxTierRoll", self.MaxTierRoll);
    visit("DataType", self.DataType);
    visit("StatToCheck", self.StatToCheck);
    visit("GoalerRequirements", self.GoalerRequirements);
  }
};

}  // namespace omnira
