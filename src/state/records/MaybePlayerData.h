#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "state/records/PlayerData.h"

namespace omnira {

// A file of the save folder, and the player in it if it holds one.
struct MaybePlayerData {
  std::string fileName;
  std::string text;
  std::int64_t length = -1;  // bytes; -1: not known
  std::optional<PlayerData> pd;
};

}  // namespace omnira
