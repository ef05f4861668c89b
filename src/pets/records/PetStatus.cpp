#include "pets/records/PetStatus.h"

#include <algorithm>

namespace omnira {

int PetStatus::GetHatchLevel() const {
  return static_cast<int>(std::ranges::upper_bound(pb, TimesHatched * 100) - pb.begin());
}

std::string PetStatus::GetActiveOutfit(std::string_view petName) const {
  if (!ActiveOutfit.empty()) return ActiveOutfit;
  return std::string(petName) + (IsExcel ? " Excel" : " Classic");
}

}  // namespace omnira
