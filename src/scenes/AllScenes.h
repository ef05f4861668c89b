#pragma once

namespace omnira {

// Makes every scene of the game known by its name.
void RegisterAllScenes();

}  // namespace omnira
