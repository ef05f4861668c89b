#include "focus/idol/LeagueMechanicManager.h"

#include "state/player/ThePlayer.h"

namespace omnira {

std::vector<LeagueMechanic> LeagueMechanicManager::GetActiveMechanics() {
  const ThePlayer& player = *ThePlayer::Get();
  const std::string& league = player.data.League;
  if (player.GetOmniras() == 0 || league.empty() || league == "Genesis") return {};
  return {LeagueMechanic::Focus};
}

}  // namespace omnira
