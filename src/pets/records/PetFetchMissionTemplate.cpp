/*
 * Gathers the three requirement fields into one list in their order, keeping repeated names.
 */
#include "pets/records/PetFetchMissionTemplate.h"

namespace omnira {

std::vector<std::string> PetFetchMissionTemplate::FetchRequirements() const {
  std::vector<std::string> names{FetchRequirement1, FetchRequirement2, FetchRequirement3};
  std::erase(names, "");
  return names;
}

}  // namespace omnira
