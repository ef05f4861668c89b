#pragma once

#include <string>
#include <string_view>

#include "foundation/RarityClass.h"

// Rich-text tags around words of the game.
namespace omnira::Helpers {

// "<style=Gold>12</style>".
std::string Styled(std::string_view style, std::string_view words);
// The whole text in the colours of a rarity.
std::string DecorateRarity(std::string_view inputString, RarityClass rarity);
// Every rarity named in the text.
std::string DecorateRarity(std::string inputString);
// Every biome and treasure named in the text, also inside longer words.
std::string DecorateBiome(std::string inputString);
// The whole text in a named gradient; "***" in the text becomes the name of the style too.
std::string GenericDecorateString(std::string_view styleName, std::string_view inputString);
// What has a style gets an outline too, so that light colours can be read on cream.
std::string OutlineStyles(std::string text);

}  // namespace omnira::Helpers
