/*
 * Chooses platforms for pets among those the player has unlocked. SetHardpointsBasedOnRooms must
 * have filled LiveHardpoints first, because the choosers fall back on or search that list and need
 * at least one entry. Residents go by free places, party guests by crowding.
 */
#include "pets/island/HardpointManager.h"

#include <algorithm>

#include "engine/scene/Log.h"
#include "foundation/Collections.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// A newcomer soon sees pets move into the treehouse.
constexpr int CastsWithSmallGround = 60, SmallGroundCapacity = 2;

int FreePlacesOn(const NeoHardpoint& platform) {
  const ThePlayer& player = *ThePlayer::Get();
  const bool isSmall = platform.IsIslandSpecial && player.data.LifetimeCasts < CastsWithSmallGround;
  // Below zero when overfull: 3 pets on the small ground give 2 - 3 = -1, which is what
  // HasRoomInsteadOf looks for.
  return (isSmall ? SmallGroundCapacity : platform.PreferredCapacity) -
         player.GetOccupancyForHardpointIndex(platform.HardpointIndex);
}

}  // namespace

void HardpointManager::SetHardpointsBasedOnRooms() {
  LiveHardpoints.clear();
  for (const auto& [element, hardpoint] : Platforms)
    if (ThePlayer::Get()->GetIslandElementAvailable(int(element))) LiveHardpoints.push_back(hardpoint);
}

NeoHardpoint& HardpointManager::GetRandomHardpointWithSpace() const {
  // A platform is listed once for each free place, so one with 3 is picked three times as often as
  // one with 1.
  std::vector<Ref<NeoHardpoint>> places;
  for (const Ref<NeoHardpoint>& platform : LiveHardpoints)
    for (int free = FreePlacesOn(*platform); free > 0; --free) places.push_back(platform);
  if (!places.empty()) return *GetRandom(places);
  Log::Info("No hardpoints available! Choosing Random!");
  return *GetRandom(LiveHardpoints);
}

bool HardpointManager::HasRoomInsteadOf(const NeoHardpoint& crowded) const {
  const auto hasRoom = [](const Ref<NeoHardpoint>& platform) { return FreePlacesOn(*platform) > 0; };
  return FreePlacesOn(crowded) < 0 && std::ranges::any_of(LiveHardpoints, hasRoom);
}

NeoHardpoint& HardpointManager::GetHardpointForPartyGuest() const {
  const auto crowding = [](const Ref<NeoHardpoint>& platform) {
    // Counts the guest as already there: one pet on a width of 5 gives 0.4, which beats an empty
    // platform of width 2 at 0.5.
    return float(platform->PetsOnIt().size() + 1) / platform->Width;
  };
  return **std::ranges::min_element(LiveHardpoints, {}, crowding);
}

NeoHardpoint& HardpointManager::GetHardpointForIndex(int index) const {
  for (const Ref<NeoHardpoint>& platform : LiveHardpoints)
    if (platform->HardpointIndex == index) return *platform;
  // The index may belong to a platform that is not available now.
  return *GetRandom(LiveHardpoints);
}

}  // namespace omnira
