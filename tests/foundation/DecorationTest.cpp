/*
 * Pins the markup put around rarity, biome and style names, and the colours that belong to them.
 * Expected texts are compared whole, so a change to a tag or quote shows up here.
 */
#include <gtest/gtest.h>

#include "foundation/Colors.h"
#include "foundation/Decoration.h"

namespace omnira::Helpers {

TEST(DecorationTest, Rarities) {
  EXPECT_EQ(DecorateRarity("Soap", RarityClass::Epic),
            "<color=#CCC><gradient=EpicGradient>Soap</gradient></color>");
  // A value without a name puts its number into the gradient name.
  EXPECT_EQ(DecorateRarity("Soap", RarityClass{}), "<color=#CCC><gradient=0Gradient>Soap</gradient></color>");
  EXPECT_EQ(DecorateRarity("Common, Uncommon"),
            "<color=white>Common</color>, "
            "<color=white><gradient=\"UncommonGradient\">Uncommon</gradient></color>");
}

TEST(DecorationTest, Biomes) {
  // "Coin1" turns into "Gold" as a whole, while a plain "Coin" gets its style. Names are also
  // found inside longer words, as "IceCream" shows.
  EXPECT_EQ(DecorateBiome("Coin1 for an IceCream, a Coin"),
            "Gold for an <style=Ice>Ice</style>Cream, a <style=Coin>Coin</style>");
  EXPECT_EQ(DecorateBiome("Superhero Game, Gem1"),
            "<style=Superhero>Superhero</style> <style=Game>Game</style>, <style=Gem>Gem</style>");
}

TEST(DecorationTest, NamedStyles) {
  EXPECT_EQ(GenericDecorateString("Pirate", "Rum"), "<gradient=\"PirateGradient\">Rum</gradient>");
  EXPECT_EQ(GenericDecorateString("PetToy", "Ball"), DecorateRarity("Ball", RarityClass::Epic));
}

TEST(DecorationTest, UnknownNamesHaveAColorToo) {
  const Color white{1, 1, 1}, cyan{0, 1, 1};
  // The four functions share one signature, so one loop can call them through pointers; 0 and 6
  // must give white in each.
  for (const auto color : {GetColorForRarity, GetParticleColorForRarity, GetBetterParticleColorForRarity,
                           GetPreAdditiveColorForRarity}) {
    EXPECT_EQ(color(RarityClass{0}), white);
    EXPECT_EQ(color(RarityClass{6}), white);
  }
  EXPECT_EQ(GetPreAdditiveColorForRarity(RarityClass::Relic), (Color{0.3f, 0.15f, 0}));
  EXPECT_EQ(GetSimpleColorForWreck("Fossil"), (Color{0.67f, 0.56f, 0.49f}));
  EXPECT_EQ(GetSimpleColorForWreck("Gem"), cyan);
}

}  // namespace omnira::Helpers
