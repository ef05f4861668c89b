#pragma once

namespace omnira {

// The idol on its rock left of the island, with the buttons above it. Switched off until the league has it.
void BuildIdolPage();

}  // namespace omnira
