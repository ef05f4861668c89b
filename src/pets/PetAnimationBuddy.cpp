/*
 * Builds a pet's figure from the rig of an outfit: the one it wears, or its "Excel" outfit when
 * forced.
 */
#include "pets/PetAnimationBuddy.h"

#include "foundation/Database.h"
#include "foundation/Texts.h"
#include "pets/OutfitDefinition.h"
#include "pets/PetStatus.h"
#include "state/ThePlayer.h"

namespace omnira {

Figure& PetAnimationBuddy::ConstructBuddy(std::string_view petName, bool forceExcel, SceneObject* parent) {
  const std::string outfit = forceExcel
                                 ? std::string(petName) + " Excel"
                                 : ThePlayer::Get()->SafeGetPetStatus(petName)->GetActiveOutfit(petName);
  const std::string& rig = Database::Get()->OutfitLookup.At(outfit)->PetBuddyRigName;
  // Figure names carry no spaces, so a rig "Red Fox" is looked up as "Pet_RedFox".
  return Figure::Create(std::string(petName), "Pet_" + ReplaceAll(rig, " ", ""), parent);
}

}  // namespace omnira
