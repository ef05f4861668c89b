#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "state/records/PlayerData.h"

// The way back for a player who lost their progress.
namespace omnira::Recovery {

// Of what support lays out: several times as much as the longest save.
inline constexpr std::size_t MostBytes = 2 << 20;

// Where support has laid something out under that code. None for a code that can't be one, or without a
// store.
std::optional<std::string> AddressOf(std::string_view code);

// With all that is earned: this is the file that stays when another save takes over.
void SaveOwnPlayer();

// Writes it as the newest save, under an id that no file has, and starts the game anew. Other saves stay.
// False where it can't be written.
[[nodiscard]] bool MakeLive(PlayerData save, std::string_view idEnding = {});

}  // namespace omnira::Recovery
