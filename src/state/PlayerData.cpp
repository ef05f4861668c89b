/*
 * Gives every new record its own identifier and start time; DoNonDeserializedConstruct separately
 * sets the first hardpoint, with room for three.
 */
#include "state/PlayerData.h"

#include "engine/scene/Time.h"
#include "foundation/Guid.h"

namespace omnira {

PlayerData::PlayerData() : id(NewGuid()), GenesisTime(WallClock::Now()) {}

void PlayerData::DoNonDeserializedConstruct() {
  PlayerHardpoints = {{.FloorNumber = 0, .TheRoomType = HabitatType::Island, .Capacity = 3}};
}

}  // namespace omnira
