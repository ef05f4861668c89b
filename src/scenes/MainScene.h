#pragma once

namespace omnira {

// Where the game is played: the island, the sea and every screen. The `Initialiser` starts it up.
void BuildMainScene();

}  // namespace omnira
