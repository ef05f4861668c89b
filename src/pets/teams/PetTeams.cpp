/*
 * Works out from the player's discoveries which teams are known and complete, and pays for them.
 * The claimed status is stored, while completeness is counted anew at each call. Claim checks
 * nothing itself, so callers have to ask CanClaim first.
 */
#include "pets/teams/PetTeams.h"

#include <algorithm>

#include "events/tickets/TicketMachine.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira::PetTeams {

int CountDiscovered(const PetTeamTemplate& team) {
  return int(std::ranges::count_if(team.GetMembers(), [](const PetTemplate* pet) {
    return ThePlayer::Get()->SafeGetPetStatus(pet->PetName)->Discovered;
  }));
}

std::vector<const PetTeamTemplate*> Known() {
  std::vector<const PetTeamTemplate*> teams;
  for (const auto& [id, team] : Database::Get()->PetTeamLookup)
    if (id == 1 || CountDiscovered(*team) > 0) teams.push_back(team);
  // Puts the teams in order of id, whatever order the lookup gives them in.
  std::ranges::sort(teams, {}, &PetTeamTemplate::TeamID);
  return teams;
}

bool IsClaimed(const PetTeamTemplate& team) {
  return ThePlayer::Get()->GetTeamStatusFor(team.TeamID) == PetTeamStatus::Claimed;
}

bool CanClaim(const PetTeamTemplate& team) {
  // A team without members counts as complete, with 0 of 0.
  return !IsClaimed(team) && CountDiscovered(team) == int(team.GetMembers().size());
}

void Claim(const PetTeamTemplate& team) {
  ThePlayer& player = *ThePlayer::Get();
  player.data.PetTeamStati.Set(team.TeamID, PetTeamStatus::Claimed);
  TicketMachine::Win(team.TicketReward);
  player.IncrementSimpleMaximumStat(Counters::LifetimePetTeamsDiscovered);
  player.Flush();
}

}  // namespace omnira::PetTeams
