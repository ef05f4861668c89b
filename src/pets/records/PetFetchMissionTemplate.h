#pragma once

#include <string>
#include <vector>

namespace omnira {

// What a visiting pet may ask for, and what it wants to do with it.
struct PetFetchMissionTemplate {
  int WreckRequirement = 0;                                             // island level
  std::string FetchRequirement1, FetchRequirement2, FetchRequirement3;  // display names, may be empty
  std::string Descriptor;

  std::vector<std::string> FetchRequirements() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("WreckRequirement", self.WreckRequirement);
    visit("FetchRequirement1", self.FetchRequirement1);
    visit("FetchRequirement2", self.FetchRequirement2);
    visit("FetchRequirement3", self.FetchRequirement3);
    visit("Descriptor", self.Descriptor);
  }
};

}  // namespace omnira
