/*
 * Shows the known teams and takes claims from their cards. Each opening starts a new tally of
 * tickets, which has to exist before CompileData asks it for the closing words.
 */
#include "pets/teams/PetTeamGui.h"

#include "pets/teams/PetTeamDisplayPanel.h"
#include "pets/teams/PetTeams.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"

namespace omnira {

void PetTeamGui::OnCreated() {
  Teams->FillWith(this, &PetTeamGui::SetCell);
}

void PetTeamGui::ShowYourselfYouCoward() {
  claimed_ = ClaimedTickets::FromNowOn();
  BaseUI::ShowYourselfYouCoward();
  Teams->ScrollToTop();
  CompileData();
}

void PetTeamGui::CompileData() {
  infoList_ = PetTeams::Known();
  Teams->Reload(int(infoList_.size()));
  CloseText->SetText(claimed_.WordsToLeave());
}

void PetTeamGui::SetCell(PetTeamDisplayPanel& cell, int index) {
  cell.SyncToPetTeam(*infoList_[index]);
}

void PetTeamGui::NotifyClaim(const PetTeamTemplate& claimedTeam) {
  // A team that is already claimed ends here, so a repeated click wins nothing.
  if (!PetTeams::CanClaim(claimedTeam)) return;
  // Has to come before CompileData, so that the reloaded cards show the new status.
  PetTeams::Claim(claimedTeam);
  Jukebox::Get()->PlayCheevoGetWithAscendantPitch();
  CompileData();
  tween::PunchScale(&CloseText->Object(), {0.3f, 0.3f}, 0.4f);
}

void PetTeamGui::HideYourselfYouBraver() {
  BaseUI::HideYourselfYouBraver();
  claimed_.ShowArrival();
}

}  // namespace omnira
