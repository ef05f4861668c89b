/*
 * Writes the player's CurrentAdvancementLevel to a label, 3 showing as "Lv. 3".
 */
#include "prestige/PrestigeButton.h"

#include <string>

#include "state/ThePlayer.h"

namespace omnira {

void PrestigeButton::OnFirstRun() {
  PrestigeLevelText->SetText("Lv. " + std::to_string(ThePlayer::Get()->data.CurrentAdvancementLevel));
}

}  // namespace omnira
