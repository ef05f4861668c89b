#pragma once

#include <memory>

#include "engine/device/Links.h"

namespace engine {

// Links go to the player's own browser and mail program.
std::unique_ptr<Links> SystemLinks();

}  // namespace engine
