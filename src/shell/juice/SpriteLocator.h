#pragma once

#include <string_view>

#include "engine/world/Pictures.h"
#include "foundation/Prelude.h"

namespace omnira {

// The game's pictures by the names that the definitions give them. An unknown or empty name never fails: it
// yields "SpriteNotFound" and a warning. Images and sprites that are given a name look it up in the same way.
struct SpriteLocator {
  static const Picture& GetSpriteByName(std::string_view name) { return Pictures::Get(name); }
  // Play never calls this.
  static const Picture& SafeGetSpriteByName(std::string_view name) { return GetSpriteByName(name); }
};

}  // namespace omnira
