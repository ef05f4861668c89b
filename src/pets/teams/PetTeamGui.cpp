#include "pets/teams/PetTeamGui.h"

#include "events/tickets/OverlayMachineAnimator.h"
#include "pets/teams/PetTeamDisplayPanel.h"
#include "pets/teams/PetTeams.h"
#include "service/ProfileViewGui.h"
#include "shell/juice/Jukebox.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

void PetTeamGui::OnCreated() {
  Teams->FillWith(this, &PetTeamGui::SetCell);
}

void PetTeamGui::ShowYourselfYouCoward() {
  ticketsAtOpening_ = ThePlayer::Get()->data.BankedTickets;
  BaseUI::ShowYourselfYouCoward();
  Teams->ScrollToTop();
  CompileData();
}

void PetTeamGui::CompileData() {
  infoList_ = PetTeams::Known();
  Teams->Reload(int(infoList_.size()));
  const int gained = TicketsGained();
  CloseText->SetText(gained > 0 ? "Collect <style=Ticket>" + std::to_string(gained) : "Back");
}

void PetTeamGui::SetCell(PetTeamDisplayPanel& cell, int index) {
  cell.SyncToPetTeam(*infoList_[index]);
}

int PetTeamGui::TicketsGained() const {
  return ThePlayer::Get()->data.BankedTickets - ticketsAtOpening_;
}

void PetTeamGui::NotifyClaim(const PetTeamTemplate& claimedTeam) {
  if (!PetTeams::CanClaim(claimedTeam)) return;
  PetTeams::Claim(claimedTeam);
  Jukebox::Get()->PlayCheevoGetWithAscendantPitch();
  CompileData();
  tween::PunchScale(&CloseText->Object(), {0.3f, 0.3f}, 0.4f);
}

void PetTeamGui::HideYourselfYouBraver() {
  BaseUI::HideYourselfYouBraver();
  const int gained = TicketsGained();
  if (gained <= 0) return;
  if (ProfileViewGui::IsShown()) ProfileViewGui::Get()->HideYourselfYouBraver();
  OverlayMachineAnimator::Get()->GoWith(
      ticketsAtOpening_, gained,
      Stat(FilterRequest::MachineTicketBoost, gained * PetTeams::MachineTicketsPerTicket));
}

}  // namespace omnira
