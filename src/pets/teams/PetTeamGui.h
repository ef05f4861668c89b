#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/ListView.h"
#include "events/tickets/ClaimedTickets.h"
#include "shell/screens/Screen.h"

namespace omnira {

class PetTeamDisplayPanel;
struct PetTeamTemplate;

// The teams of which the player has met somebody. What was claimed here is counted up when it closes.
class PetTeamGui final : public Screen<PetTeamGui> {
 public:
  static constexpr int HiddenItemIndex = 2;

  void ShowYourselfYouCoward();
  void NotifyClaim(const PetTeamTemplate& claimedTeam);
  void HideYourselfYouBraver() override;

  void OnCreated() override;

 private:
  void CompileData();
  void SetCell(PetTeamDisplayPanel& cell, int index);

  Widget<ListView> Teams{this, "Teams"};
  Widget<Label> CloseText{this, "CloseButton"};

  std::vector<const PetTeamTemplate*> infoList_;
  ClaimedTickets claimed_;
};

}  // namespace omnira
