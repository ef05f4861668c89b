/*
 * Sends each of these ThePlayer methods to NotBuilt under its own name. The getters give back what
 * NotBuilt returns, converted to their int, double, bool or status type, and none of them reads
 * its argument or the player's record.
 */
#include "state/ThePlayer.h"

#include "foundation/NotBuilt.h"

namespace omnira {

void ThePlayer::OnLateStep() {
  NotBuilt("ThePlayer::OnLateStep");
}
int ThePlayer::GetSimpleStat(std::string_view) const {
  return NotBuilt("ThePlayer::GetSimpleStat");
}
double ThePlayer::GetDoubleStat(std::string_view) const {
  return NotBuilt("ThePlayer::GetDoubleStat");
}
omnira::UpgradeStatus ThePlayer::GetUpgradeStatusFor(const UpgradeTemplate&) const {
  return NotBuilt("ThePlayer::GetUpgradeStatusFor");
}
bool ThePlayer::HasDiscoveredUpgrade(const UpgradeTemplate&) const {
  return NotBuilt("ThePlayer::HasDiscoveredUpgrade");
}
bool ThePlayer::HasFullyClaimedUpgrade(const UpgradeTemplate&) const {
  return NotBuilt("ThePlayer::HasFullyClaimedUpgrade");
}
bool ThePlayer::GetIslandElementAvailable(int) const {
  return NotBuilt("ThePlayer::GetIslandElementAvailable");
}

}  // namespace omnira
