/*
 * Gives a button the icon of one kind of room and makes it pressable only if the player's level
 * for that kind is above zero.
 */
#include "pets/dormant/HabitatButton.h"

#include "engine/store/KeyText.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void HabitatButton::SyncTo(HabitatType possible) {
  MySetType = possible;
  const bool isOwned = ThePlayer::Get()->GetHabitatLevelFor(possible) > 0;
  HabitatImage->SetPicture(KeyText(possible) + "Icon");
  HabitatImage->SetColor(isOwned ? Color() : Color{0, 0, 0, 1});
  TheButton->SetInteractable(isOwned);
}

}  // namespace omnira
