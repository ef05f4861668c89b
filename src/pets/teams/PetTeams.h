#pragma once

#include <vector>

namespace omnira {

struct PetTeamTemplate;

// Meeting all pets of a team is worth tickets, once.
namespace PetTeams {

int CountDiscovered(const PetTeamTemplate& team);
// The first one, and those of which the player has met somebody.
std::vector<const PetTeamTemplate*> Known();
bool IsClaimed(const PetTeamTemplate& team);
bool CanClaim(const PetTeamTemplate& team);
void Claim(const PetTeamTemplate& team);

}  // namespace PetTeams
}  // namespace omnira
