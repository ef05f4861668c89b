#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/Prelude.h"
#include "prestige/records/CheevoTemplate.h"

namespace omnira {

// An achievement in the list: how far it is and what it pays, the button that claims it, or its medal.
class CheevoDisplayPanel final : public Component {
 public:
  ButtonWidget ClaimButton{this, "ClaimButton", &CheevoDisplayPanel::ClaimClick};
  const CheevoTemplate* MySyncedCheevo = nullptr;

  void SyncToCheev(const CheevoTemplate& cheevo, CheevStatus status, bool disable);
  void GoEphemeralCollect() { SyncToCheev(*MySyncedCheevo, CheevStatus::Claimed, true); }
  void ClaimClick();

 private:
  Widget<Image> Medal{this, "Medal"};
  Widget<Label> CheevoText{this, "CheevoText"}, RewardText{this, "RewardText"};
  Widget<Label> ProgressText{this, "ProgressText"}, ClaimText{this, "ClaimButton"};
  Widget<SceneObject> ClaimedText{this, "ClaimedText"};
  Widget<Slider> ProgressBar{this, "ProgressBar"};
};

}  // namespace omnira
