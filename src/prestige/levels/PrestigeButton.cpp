#include "prestige/levels/PrestigeButton.h"

#include <string>

#include "state/player/ThePlayer.h"

namespace omnira {

void PrestigeButton::OnFirstRun() {
  PrestigeLevelText->SetText("Lv. " + std::to_string(ThePlayer::Get()->data.CurrentAdvancementLevel));
}

}  // namespace omnira
