#pragma once

namespace omnira {

// No screen is open, every press is allowed and the hook isn't out: a screen may come by itself now.
bool IsPlayerFree();
// The same at home, with nothing left to open.
bool IsPlayerIdle();

}  // namespace omnira
