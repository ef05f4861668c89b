#pragma once

namespace omnira {

// At home, with no screen open and every press allowed: what comes by itself may come now.
bool IsPlayerIdle();

}  // namespace omnira
