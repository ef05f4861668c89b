#pragma once

#include "engine/ui/ButtonWidget.h"
#include "engine/ui/Label.h"
#include "foundation/Prelude.h"
#include "pets/island/PetView.h"

namespace omnira {

struct PetTeamTemplate;

// The card of a team. It tells more with each member that the player has met.
class PetTeamDisplayPanel final : public Component {
 public:
  void SyncToPetTeam(const PetTeamTemplate& team);
  // The members shrink away at the ends of the list.
  void PleaseAlphaTo(float prog);

  void OnLateStep() override;

 private:
  void SyncReward();
  void ClaimClick();

  Widget<Label> TeamNameMesh{this, "TeamNameMesh"}, FlavourText{this, "FlavourText"};
  Widget<Label> RewardText{this, "RewardText"}, ClaimText{this, "ClaimButton"};
  Widget<SceneObject> Stage{this, "Stage"}, ClaimedMark{this, "ClaimedMark"};
  Widgets<PetView> Members{this, "Member"};
  ButtonWidget ClaimButton{this, "ClaimButton", &PetTeamDisplayPanel::ClaimClick};

  const PetTeamTemplate* team_ = nullptr;
};

}  // namespace omnira
