/*
 * Checks what the cast button shows for the stack of treasure maps: the picture, icon and glow of
 * the map at the front, or the hook when there is none. After a change to the stack the tests call
 * CheckYourself, and Lay then waits a second so that the images have finished fading. Whether a
 * new map is coming in is read from the scale of its image.
 */
#include "GameFixture.h"
#include "cast/launch/CastButton.h"
#include "engine/world/Pictures.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Colors.h"

namespace omnira {

class CastButtonTest : public GameFixture {
 protected:
  CastButtonTest() {
    Open("cast-ten");
    Lay({});
  }

  static CastButton& Button() { return *CastButton::Get(); }
  static std::shared_ptr<TreasureMap> MapOf(const char* wreck) {
    return std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = wreck, .ChargesRemaining = 2});
  }
  void Lay(std::vector<std::shared_ptr<TreasureMap>> maps) {
    Data().MapStack = std::move(maps);
    Button().CheckYourself();
    Seconds(1);
  }
  // A new map comes in large.
  static bool IsChanging() { return Button().TreasureMapImage->Object().LocalScale().X > 1; }
};

TEST_F(CastButtonTest, ShowsTheMapOnTopOrTheHook) {
  // A null icon means that the map has none: the icon image must then be invisible, and its
  // picture is not looked at.
  const struct {
    std::shared_ptr<TreasureMap> Map;
    const char *Picture, *Icon, *Wreck;
  } cases[] = {{MapOf("Ice"), "BasicTreasureMap", "BiomeIcon_Ice", "Ice"},
               {TreasureMapGenerator::GenerateGoldenMap(), "Treasure_SpecialGoldenMap", nullptr, "Gem"},
               {MapOf("Pirate"), "BasicTreasureMap", "BiomeIcon_Pirate", "Pirate"}};
  for (const auto& [map, picture, icon, wreck] : cases) {
    SCOPED_TRACE(wreck);
    // The coin map lies second, so showing it would mean that the wrong end of the stack is read.
    Lay({map, MapOf("Coin")});
    EXPECT_EQ(Button().HookImage->Alpha(), 0);
    EXPECT_EQ(Button().TreasureMapImage->Alpha(), 1);
    EXPECT_EQ(Button().TreasureMapImage->Picture(), &Pictures::Get(picture));
    EXPECT_EQ(Button().BiomeIconImage->Alpha(), icon ? 1 : 0);
    if (icon) EXPECT_EQ(Button().BiomeIconImage->Picture(), &Pictures::Get(icon));
    EXPECT_EQ(Button().MapGlow->Color(), Helpers::GetSimpleColorForWreck(wreck));
  }
  Lay({});
  EXPECT_EQ(Button().HookImage->Alpha(), 1);
  for (const Image* image :
       {Button().TreasureMapImage.Get(), Button().BiomeIconImage.Get(), Button().MapGlow.Get()})
    EXPECT_EQ(image->Alpha(), 0);
}

// Also to one of the same kind, but not when the map only loses a charge.
TEST_F(CastButtonTest, ChangesToTheNextMapAsSoonAsItIsSeen) {
  Lay({MapOf("Ice"), MapOf("Ice")});
  --Data().MapStack[0]->ChargesRemaining;
  Button().CheckYourself();
  EXPECT_FALSE(IsChanging());

  // While the button is hidden the change is held back, even through CheckYourself. ShowCast alone
  // must then start it. Both maps are of the same kind, so the button has to tell them apart by
  // more than their type.
  Button().HideCast();
  Data().MapStack.erase(Data().MapStack.begin());
  Button().CheckYourself();
  EXPECT_FALSE(IsChanging());
  Button().ShowCast();
  EXPECT_TRUE(IsChanging());
}

}  // namespace omnira
