#pragma once

namespace omnira {

// Builds the sea with its island, and the launcher at its shore: what the player comes home to.
void BuildIslandBackdrop();

}  // namespace omnira
