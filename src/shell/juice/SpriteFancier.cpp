#include "shell/juice/SpriteFancier.h"

#include "engine/world/Pictures.h"

namespace omnira {

void SpriteFancier::GoFancy(Sprite& sprite, std::string_view fancyMode) {
  if (fancyMode == "Shiny") sprite.Shines = true;
  if (fancyMode == "BronzeTrinket" || fancyMode == "SilverTrinket") {
    sprite.SetPicture(sprite.Picture()->Name + '-' + std::string(fancyMode));
  }
}

}  // namespace omnira
