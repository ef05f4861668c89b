#include "state/records/PlayerData.h"

#include "engine/scene/Time.h"
#include "foundation/Guid.h"

namespace omnira {

PlayerData::PlayerData() : id(NewGuid()), GenesisTime(WallClock::Now()) {}

PlayerData::PlayerData(const PlayerData&) = default;
PlayerData::PlayerData(PlayerData&&) noexcept = default;
PlayerData& PlayerData::operator=(const PlayerData&) = default;
PlayerData& PlayerData::operator=(PlayerData&&) = default;
PlayerData::~PlayerData() = default;

void PlayerData::DoNonDeserializedConstruct() {
  PlayerHardpoints = {{.FloorNumber = 0, .TheRoomType = HabitatType::Island, .Capacity = 3}};
}

}  // namespace omnira
