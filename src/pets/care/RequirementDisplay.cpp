/*
 * Shows an item with the amount the player has against the amount needed, coloured by whether it
 * is enough. The affordability can be worked out again on its own, but that leaves the shown texts
 * as they were until the next full sync.
 */
#include "pets/care/RequirementDisplay.h"

#include "columns/records/LootItemTemplate.h"
#include "foundation/Decoration.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The items of the first biomes tell by their colour where they are found.
std::string HintAt(const LootItemTemplate& item) {
  // Only the first tag counts as the home; an item without tags keeps its plain name.
  const std::string home = item.IdentityTags.empty() ? "" : item.IdentityTags.front();
  const bool isEarly = home == "Home" || home == "Pirate" || home == "Ice";
  return isEarly ? Helpers::GenericDecorateString(home, item.DisplayName) : item.DisplayName;
}

}  // namespace

void RequirementDisplay::SyncToPair(const LootItemTemplate& item, int requiredAmount) {
  TargetItem = &item;
  RequiredAmount = requiredAmount;
  // Reads the item and the amount stored just above, and must run before the colour of the count
  // is picked.
  UpdateAffordability();
  IconImage->SetPicture(item.SpriteName);
  CountRequired->SetText((CurrentlyAffordable ? ValidColor : InvalidColor) + "<size=100%>" +
                         std::to_string(ThePlayer::Get()->GetInventoryCount(item)) +
                         "<#FFFFFF><size=70%>/<size=120%>" + std::to_string(requiredAmount));
  LocationHint->SetText(HintAt(item));
}

void RequirementDisplay::UpdateAffordability() {
  // Needs an item set by an earlier sync. Having exactly the required amount is enough.
  CurrentlyAffordable = ThePlayer::Get()->GetInventoryCount(*TargetItem) >= RequiredAmount;
}

}  // namespace omnira
