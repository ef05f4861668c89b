/*
 * Fills the card of a team and passes a claim on to PetTeamGui. SyncToPetTeam stores the team
 * first, because SyncReward and ClaimClick read it. After a claim the gui reloads its list, which
 * syncs the card again.
 */
#include "pets/teams/PetTeamDisplayPanel.h"

#include "pets/records/PetTeamTemplate.h"
#include "pets/records/PetTemplate.h"
#include "pets/teams/PetTeamGui.h"
#include "pets/teams/PetTeams.h"
#include "pets/teams/ShareInSight.h"

namespace omnira {

void PetTeamDisplayPanel::SyncToPetTeam(const PetTeamTemplate& team) {
  team_ = &team;
  const int discovered = PetTeams::CountDiscovered(team);
  // One member met leaves both texts hidden, two show the name, and three show the flavour text
  // too.
  TeamNameMesh->SetText(discovered < 2 ? "???" : team.TeamName);
  FlavourText->SetText(discovered < 3 ? "?????" : team.FlavourText);

  const auto pets = team.GetMembers();
  for (std::size_t i = 0; i < Members.size(); ++i) {
    // A card can be filled again for a smaller team, so the views beyond its members have to be
    // switched off.
    Members[i]->Object().SetActive(i < pets.size());
    if (i >= pets.size()) continue;
    PetAnimationBuddy& member = Members[i]->ShowAsKnown(pets[i]->PetName);
    if (PetTeams::CanClaim(team)) member.PlayDance();
  }
  SyncReward();
}

void PetTeamDisplayPanel::SyncReward() {
  const std::string tickets = std::to_string(team_->TicketReward);
  const bool isClaimed = PetTeams::IsClaimed(*team_), canClaim = PetTeams::CanClaim(*team_);
  ClaimButton->Object().SetActive(canClaim);
  ClaimText->SetText("Done!<size=70%>\n<style=Ticket>" + tickets + "</style></size>");
  ClaimedMark->SetActive(isClaimed);
  // The claim button carries the ticket count itself, so this label gives way while a claim is
  // open.
  RewardText->Object().SetActive(!canClaim);
  RewardText->SetText(
      (isClaimed ? "<style=Ticket></style><font=qzBorder><color=#00FF00>" : "<style=Ticket>") + tickets);
}

void PetTeamDisplayPanel::PleaseAlphaTo(float prog) {
  for (const Ref<PetView>& member : Members) member->Object().SetLocalScale(prog);
}

void PetTeamDisplayPanel::OnLateStep() {
  PleaseAlphaTo(ShareInSight(*Stage));
}

void PetTeamDisplayPanel::ClaimClick() {
  PetTeamGui::Get()->NotifyClaim(*team_);
}

}  // namespace omnira
