#pragma once

#include <string_view>

#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"

namespace omnira {

// The button that shows the way to the next island level, with the one that goes there and that of a season.
class PrestigeButton : public Manager<PrestigeButton> {
 public:
  ButtonWidget TheButton{this, "PrestigeButton", &PrestigeButton::ShowProfile};
  Widget<Label> PrestigeLevelText{this, "Text"};

  void OnFirstRun() override;
  void LockLevelUp() { NotBuilt("PrestigeButton::LockLevelUp"); }
  void UnlockLevelUp() { NotBuilt("PrestigeButton::UnlockLevelUp"); }
  // The second button, which opens the running season.
  void ShowSeason(std::string_view /*buttonSprite*/) { NotBuilt("PrestigeButton::ShowSeason"); }
  void HideSeason() { NotBuilt("PrestigeButton::HideSeason"); }
  // Lets some points fly to the button: the more, the larger the gain.
  void HintIslandPointGain(double /*islandPointsToGain*/) { NotBuilt("PrestigeButton::HintIslandPointGain"); }
  void ShowProfile() { NotBuilt("PrestigeButton::ShowProfile"); }
};

}  // namespace omnira
