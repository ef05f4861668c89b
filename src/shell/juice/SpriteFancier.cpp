/*
 * Makes a sprite look special by a flag or by another picture whose name ends in the mode, and
 * takes both back.
 */
#include "shell/juice/SpriteFancier.h"

#include "engine/world/Pictures.h"

namespace omnira {

void SpriteFancier::GoFancy(Sprite& sprite, std::string_view fancyMode) {
  if (fancyMode == "Shiny") sprite.Shines = true;
  if (fancyMode == "BronzeTrinket" || fancyMode == "SilverTrinket") {
    // "Cup" becomes "Cup-BronzeTrinket". The sprite must have a picture by now.
    sprite.SetPicture(sprite.Picture()->Name + '-' + std::string(fancyMode));
  }
}

void SpriteFancier::BackToNormalPlease(Sprite& sprite) {
  sprite.Shines = false;
  for (const std::string_view metal : {"-BronzeTrinket", "-SilverTrinket"}) {
    // Read anew for each metal, as the round before may have changed the picture.
    const std::string_view name = sprite.Picture() ? std::string_view(sprite.Picture()->Name) : "";
    if (name.ends_with(metal)) sprite.SetPicture(name.substr(0, name.size() - metal.size()));
  }
}

}  // namespace omnira
