/*
 * Wraps words in rich-text tags by plain text replacement, without parsing the markup. Each pass
 * searches what the pass before it left, inserted tags included, so the order of passes matters,
 * and decorating a text twice would put tags inside tags.
 */
#include "foundation/Decoration.h"

#include "foundation/Biomes.h"
#include "foundation/Texts.h"

namespace omnira::Helpers {

std::string Styled(std::string_view style, std::string_view words) {
  return "<style=" + std::string(style) + ">" + std::string(words) + "</style>";
}

std::string DecorateRarity(std::string_view inputString, RarityClass rarity) {
  return "<color=#CCC><gradient=" + NameOf(rarity) + "Gradient>" + std::string(inputString) +
         "</gradient></color>";
}

std::string DecorateRarity(std::string inputString) {
  using enum RarityClass;
  inputString = ReplaceAll(std::move(inputString), "Common", "<color=white>Common</color>");
  // The tags put in for one rarity hold none of the names searched for after it, so later passes
  // leave them alone.
  for (const RarityClass rarity : {Uncommon, Rare, Epic, Relic}) {
    const std::string name = NameOf(rarity);
    inputString =
        ReplaceAll(std::move(inputString), name,
                   "<color=white><gradient=\"" + name + "Gradient\">" + name + "</gradient></color>");
  }
  return inputString;
}

std::string DecorateBiome(std::string inputString) {
  // "Gold" has no style of its own.
  constexpr std::string_view Treasures[][2] = {{"Gem1", "Gem"}, {"Coin1", "Gold"}, {"Fossil1", "Fossil"}};
  const auto style = [&inputString](std::string_view name) {
    const std::string word(name);
    inputString = ReplaceAll(std::move(inputString), name, "<style=" + word + ">" + word + "</style>");
  };

  // Has to come before the styling: "Gem1" becomes "Gem" and then gets its style, while the other
  // order would leave a 1 behind the closing tag.
  for (const auto& [numbered, name] : Treasures)
    inputString = ReplaceAll(std::move(inputString), numbered, name);
  for (const Biome& biome : Biomes) style(biome.Name);
  for (const std::string_view name : {"Coin", "Gem", "Fossil"}) style(name);
  return inputString;
}

std::string GenericDecorateString(std::string_view styleName, std::string_view inputString) {
  // Returns before the replacement below, so "***" stays in these texts.
  if (styleName == "PetFood" || styleName == "PetToy") return DecorateRarity(inputString, RarityClass::Epic);
  // Wrapped first, so that one replacement fills both the tag and the text.
  return ReplaceAll("<gradient=\"***Gradient\">" + std::string(inputString) + "</gradient>", "***",
                    styleName);
}

std::string OutlineStyles(std::string text) {
  // With one spelling left, the next line finds both kinds of opening tag.
  text = ReplaceAll(std::move(text), "<Style=", "<style=");
  text = ReplaceAll(std::move(text), "<style=", "<font=qzBorder><style=");
  return ReplaceAll(std::move(text), "</style>", "</style></font>");
}

}  // namespace omnira::Helpers
