#pragma once

#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "pets/island/NeoHardpoint.h"
#include "pets/records/IslandElement.h"

namespace omnira {

// Knows the platforms that are built, and finds one for a pet that arrives.
class HardpointManager final : public Manager<HardpointManager> {
 public:
  struct Platform {
    IslandElement ComesWith;
    Ref<NeoHardpoint> Hardpoint;
  };
  std::vector<Platform> Platforms;
  std::vector<Ref<NeoHardpoint>> LiveHardpoints;

  void SetHardpointsBasedOnRooms();
  // The more free places one has, the likelier it is; any one where all are full.
  NeoHardpoint& GetRandomHardpointWithSpace() const;
  // Whether that one is overfull while another has a free place.
  bool HasRoomInsteadOf(const NeoHardpoint& crowded) const;
  // Where the crowd of a party is thinnest.
  NeoHardpoint& GetHardpointForPartyGuest() const;
  // Any one if that isn't built.
  NeoHardpoint& GetHardpointForIndex(int index) const;
};

}  // namespace omnira
