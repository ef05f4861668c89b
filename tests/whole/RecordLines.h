#pragma once

#include <map>
#include <string>

#include "state/records/PlayerData.h"

namespace omnira {

// All numbers and texts of a player's record, by their paths in it: "/Inventory/Stick" is "4", and what lies
// in a list goes by its name there.
using RecordLines = std::map<std::string, std::string>;

RecordLines ListRecord(const PlayerData& data);

}  // namespace omnira
