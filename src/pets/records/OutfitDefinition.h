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
};

}  // namespace omnira
