/*
 * Defines how a player record comes into being, is copied and is moved, and compiles its Json
 * functions. Construction gives it an identity, copying separates it from its source, and moving
 * hands everything over as it is.
 */
#include "state/records/PlayerData.h"

#include "engine/store/DeepCopy.h"
#include "engine/store/Json.h"
#include "foundation/Guid.h"
#include "state/records/PlayerRecords.h"

namespace omnira {

PlayerData::PlayerData() {
  // A copy or a loaded record does not keep these two: they are overwritten with the values of the
  // source.
  id = NewGuid();
  GenesisTime = DateTime::Now();
}

// The copy has pets, buffs, maps and letters of its own.
PlayerData::PlayerData(const PlayerData& other) : PlayerFields(other) {
  // The base has copied the `shared_ptr` members as they are, so up to here both records point to
  // the same objects.
  Unshare(*this);
}

PlayerData& PlayerData::operator=(const PlayerData& other) {
  // The temporary picks the move assignment below, so this does not call itself. The target
  // changes only once the copy is complete, which also makes assigning a record to itself
  // harmless.
  return *this = PlayerData(other);
}

PlayerData::PlayerData(PlayerData&&) noexcept = default;
PlayerData& PlayerData::operator=(PlayerData&&) = default;
PlayerData::~PlayerData() = default;

void PlayerData::DoNonDeserializedConstruct() {
  // Replaces the whole list, so it has to run before carried or loaded platforms are put in.
  PlayerHardpoints = {{.FloorNumber = 0, .TheRoomType = HabitatType::Island, .Capacity = 3}};
}

}  // namespace omnira

// These two lines are the counterpart of the `extern template` lines in the header. Without them
// the linker would not find the functions.
template std::string engine::ToJson(const omnira::PlayerData&);
template void engine::ReadJson(std::string_view, omnira::PlayerData&);
