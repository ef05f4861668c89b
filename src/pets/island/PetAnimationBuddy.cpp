#include "pets/island/PetAnimationBuddy.h"

#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "state/player/ThePlayer.h"

namespace omnira {

Figure& PetAnimationBuddy::ConstructBuddy(std::string_view petName, bool forceExcel, SceneObject* parent) {
  const std::string outfit = forceExcel
                                 ? std::string(petName) + " Excel"
                                 : ThePlayer::Get()->SafeGetPetStatus(petName)->GetActiveOutfit(petName);
  const std::string& rig = Database::Get()->OutfitLookup.At(outfit)->PetBuddyRigName;
  return Figure::Create(std::string(petName), "Pet_" + ReplaceAll(rig, " ", ""), parent);
}

}  // namespace omnira
