/*
 * Compares exact names, and changes either shine or colour, so a shine set earlier outlasts a
 * trinket mode.
 */
#include "shell/SpriteFancier.h"

namespace omnira {

void SpriteFancier::GoFancy(Sprite& sprite, std::string_view fancyMode) {
  if (fancyMode == "Shiny") sprite.Shines = true;
  if (fancyMode == "BronzeTrinket") sprite.SetColor(Color::Hex(0xD9904F));
  if (fancyMode == "SilverTrinket") sprite.SetColor(Color::Hex(0xC4D0DA));
}

}  // namespace omnira
