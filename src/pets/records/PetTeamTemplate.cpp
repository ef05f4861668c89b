/*
 * Turns the four member names of a team into pet records, in slot order and without the empty
 * slots.
 */
#include "pets/records/PetTeamTemplate.h"

#include "foundation/definitions/Database.h"

namespace omnira {

std::vector<const PetTemplate*> PetTeamTemplate::GetMembers() const {
  std::vector<const PetTemplate*> members;
  for (const std::string* name : {&Member1, &Member2, &Member3, &Member4})
    if (!name->empty()) members.push_back(&Database::Get()->GetPetByName(*name));
  return members;
}

}  // namespace omnira
