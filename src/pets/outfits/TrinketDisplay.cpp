/*
 * Shows whether a trinket is owned and, if so, the bonus that comes from the number of metals held
 * for that pet.
 */
#include "pets/outfits/TrinketDisplay.h"

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "pets/records/PetTemplate.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void TrinketDisplay::SyncToTrinket(const PetTemplate& sourcePet, const LootItemTemplate& item,
                                   int ownedCount) {
  UnownedImage->SetPicture(item.SpriteName);
  OwnedImage->SetPicture(item.SpriteName);
  OwnedImage->Object().SetActive(ownedCount > 0);
  // The bonus is hidden first, so that both early returns leave none from an earlier sync on show.
  OwnedText->Object().SetActive(false);
  if (ownedCount <= 0) return;

  const int* metalsHeld = BattlefieldFilter::Get()->TrinketsOwnedForPet.Find(sourcePet.PetName);
  if (!metalsHeld) return Log::Warning("Unable to get pet trinket count");
  OwnedText->SetText(GetBonusTextFor(*metalsHeld));
  OwnedText->Object().SetActive(true);
}

// Each metal adds 25, so 3 metals make every owned trinket read "+75%"; none gives an empty text.
std::string TrinketDisplay::GetBonusTextFor(int metalsHeld) {
  return metalsHeld == 0 ? "" : "<style=GoldRate>+" + std::to_string(25 * metalsHeld) + "%</style>";
}

}  // namespace omnira
