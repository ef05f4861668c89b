#pragma once

#include <optional>
#include <string_view>

#include "state/records/PlayerData.h"

namespace omnira {

// A save that the game hasn't just written itself: from the cloud, from support, from a file that the player
// picks. None unless the text is a whole player that this game can load.
std::optional<PlayerData> ReadReceivedSave(std::string_view text);

}  // namespace omnira
