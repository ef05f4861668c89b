#pragma once

#include <string_view>

#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// How special items look: "Shiny", or made of the metal of a "BronzeTrinket" or "SilverTrinket". Any other
// mode changes nothing.
struct SpriteFancier {
  static void GoFancy(Sprite& sprite, std::string_view fancyMode);
};

}  // namespace omnira
