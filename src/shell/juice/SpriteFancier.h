#pragma once

#include <string_view>

#include "engine/world/Sprite.h"
#include "foundation/Prelude.h"

namespace omnira {

// How special items look: "Shiny", or cast in the metal of a "BronzeTrinket" or "SilverTrinket", which only
// those have that can be trinkets. Any other mode changes nothing.
struct SpriteFancier {
  static void GoFancy(Sprite& sprite, std::string_view fancyMode);
  static void BackToNormalPlease(Sprite& sprite);  // never in play
};

}  // namespace omnira
