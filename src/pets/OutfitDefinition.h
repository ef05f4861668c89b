#pragma once

#include <string>

namespace omnira {

// What a pet can wear, and the bonus that comes with it.
struct OutfitDefinition {
  std::string OutfitName;  // unique: the pet's name and the kind
  std::string PetBuddyRigName;
  std::string HintSpriteName;
  std::string SpecialFilterText;
  std::string SpecialFilterTag = "noop";
  double SpecialFilterValue = 1;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("OutfitName", self.OutfitName);
    visit("PetBuddyRigName", self.PetBuddyRigName);
    visit("HintSpriteName", self.HintSpriteName);
    visit("SpecialFilterText", self.SpecialFilterText);
    visit("SpecialFilterTag", self.SpecialFilterTag);
    visit("SpecialFilterValue", self.SpecialFilterValue);
  }
};

}  // namespace omnira
