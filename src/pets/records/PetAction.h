#pragma once

namespace omnira {

// What a player can do with a pet for its love.
enum class PetAction : int { Pet = 0, Play = 1, Feed = 2 };

}  // namespace omnira
