/*
 * Builds the treehouse in four parts, each a child of the island that a Carpenter of its own makes
 * out of sprites. A part is put together from pieces at heights looked up in Storeys, then gets
 * the places of its furniture, and in the end its object is handed to the IslandManager through a
 * pointer. Pictures that share a sorting rely on the order of the calls. The roofs of the loft and
 * the annexe also go into ParapetDisablers, since the parapet stands at their height.
 */
#include "scenes/TreehouseRooms.h"

#include <initializer_list>

#include "engine/world/Sprite.h"
#include "pets/island/IslandManager.h"
#include "pets/island/IslandOrder.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "scenes/Sway.h"
#include "shell/juice/Scenery.h"

namespace omnira {
namespace {

constexpr float FloorThickness = 0.19f, PostWidth = 0.14f, ShelfHeight = 0.72f;

// A piece of furniture, so far above its floor. Its picture is so large.
struct Spot {
  const char* Furniture;
  float X;
  // Size and Lift may be left out, but a Lift needs a Size before it, as the spots are written as
  // plain lists in this order.
  float Size = 0.82f;
  float Lift = 0;
};

// Puts one part of the house together. Heights are storeys; what is added later lies in front.
class Carpenter {
 public:
  // The part hangs in the scene under the island; the Carpenter holds just a reference, so what it
  // built stays when it goes.
  Carpenter(const char* name, SceneObject& island) : part_(SceneObject::Create(name, &island)) {}

  SceneObject& Part() const { return part_; }

  // The floor hangs below its storey's height, so that furniture set at that height stands on it.
  // Storey 1 at -0.5 gives a box from -0.69 to -0.49.
  void Floor(int storey, float left, float right) {
    const float y = Storeys[storey];
    Stretch("HouseFloor", {{left, y - FloorThickness}, {right, y + 0.01f}}, IslandOrder::Floors());
  }
  void Post(float x, float bottom, float top) {
    Stretch("HousePost", {{x - PostWidth / 2, bottom}, {x + PostWidth / 2, top}}, IslandOrder::Walls());
  }
  // Open to the front, like a doll's house.
  void Room(int storey, float left, float right, Color paint, const char* eaves) {
    // Reads the storey above too, so 4 is the last one that can have a room. For storey 1 the
    // ceiling is 1.05 - 0.19 + 0.03 = 0.89, which is 0.03 past the underside of the next floor.
    // The wall keeps its picture's height; the posts and eaves follow the ceiling.
    const float floor = Storeys[storey], ceiling = Storeys[storey + 1] - FloorThickness + 0.03f;
    Repeat("HouseWall", {left, floor}, right).SetColor(paint);
    // Posts come after the wall and eaves after the posts, so the wall's edges and the posts' tops
    // are covered.
    for (const float x : {left, right}) Post(x, floor - 0.05f, ceiling);
    Repeat(eaves, {left - 0.1f, ceiling - 0.26f}, right + 0.1f);
  }
  // It is hidden by whatever is built upon it.
  SceneObject& Roof(const char* picture, int storey, float x) {
    Sprite& roof = Add(picture, {x, Storeys[storey] - 0.26f}, IslandOrder::Roofs());
    roof.Spots = {{0, roof.Size().Y / 2}};
    return roof.Object();
  }
  // Here the lift counts to the lower edge of the row, not to the middle of the picture as in Put.
  // Bunting at storey 1 with -0.46 starts at -0.96, under the floor.
  void Along(const char* picture, int storey, float left, float right, float lift = 0) {
    Repeat(picture, {left, Storeys[storey] + lift}, right);
  }
  void Ladder(float x, float bottom, float top) {
    Sprite& ladder = Add("HouseLadder", {x, (bottom + top) / 2}, IslandOrder::Walls());
    // The width stays that of the picture, and the rungs repeat instead of being drawn out. From
    // -2.2 to -0.5 it is 1.7 high about -1.35.
    ladder.SetSize({ladder.Size().X, top - bottom});
    ladder.Repeats = true;
  }
  SceneObject& Put(const char* picture, int storey, float x, float lift) {
    return Add(picture, {x, Storeys[storey] + lift}, IslandOrder::Walls()).Object();
  }
  void Hang(const char* picture, int storey, float x) {
    // Where it hangs is also its phase in rounds, which keeps hangings out of step: those at -3.02
    // and -2.12 are 0.9 of a round apart.
    Add(picture, {x, Storeys[storey] - FloorThickness / 2}, IslandOrder::Floors())
        .Object()
        .Add<Sway>(4, 3.3f, x);
  }
  void Shelf(int storey, float x) { Put("HouseShelf", storey, x, ShelfHeight - 0.04f); }
  void Furnish(int storey, std::initializer_list<Spot> spots) {
    for (const auto& [furniture, x, size, lift] : spots) {
      AddPlace(part_, furniture, {x, Storeys[storey] + lift}).Add<IslandFurnitureDisplay>(furniture, size);
    }
  }

 private:
  Sprite& Add(const char* picture, Vec2 place, Sorting standing) {
    return AddSprite(part_, picture, place, standing);
  }
  void Stretch(const char* picture, Rect box, Sorting standing) {
    Add(picture, box.Center(), standing).SetSize(box.Size());
  }
  Sprite& Repeat(const char* picture, Vec2 lowerLeft, float right) {
    // The row's height is known only from its picture, so it is added at the origin and moved once
    // its width is set. From -2.85 to 0.85 it is 3.7 wide with its middle at -1.
    Sprite& row = Add(picture, {}, IslandOrder::Walls());
    row.SetSize({right - lowerLeft.X, row.Size().Y});
    row.Object().SetLocalPosition(lowerLeft + row.Size() * 0.5f);
    row.Repeats = true;
    return row;
  }

  SceneObject& part_;
};

// A hut of two floors around the trunk, on stilts, with a veranda.
void BuildTreehouse(IslandManager& island) {
  Carpenter build("Treehouse", island.Object());
  for (const float x : {-2.05f, 2.f}) build.Post(x, -2.3f, Storeys[1]);
  build.Put("HouseBrace", 1, 0.5f, -0.55f);
  build.Put("HouseBrace", 1, -0.6f, -0.55f).SetLocalScale({-1, 1, 1});
  build.Ladder(-1.45f, -2.2f, Storeys[1]);
  build.Along("HouseBunting", 1, 0.85f, 3.25f, -0.46f);

  // The railing starts at 0.8, inside the room that ends at 0.85; the room is added later and
  // covers its end.
  build.Along("HouseRailing", 1, 0.8f, 3.2f);
  build.Post(3.2f, Storeys[1], Storeys[1] + 0.58f);
  build.Room(1, -2.85f, 0.85f, Color::Hex(0xF2C48C), "HouseThatch");
  build.Room(2, -2.85f, 0.85f, Color::Hex(0xF7D29E), "HouseThatch");
  build.Put("HouseWindow", 1, -1.45f, 0.86f);
  for (const float x : {-2.35f, -1.08f}) build.Put("HouseRoundWindow", 2, x, 0.88f);
  build.Roof("TreehouseRoof", 3, -0.98f);
  build.Floor(1, -3.1f, 3.35f);
  build.Floor(2, -3.05f, 1.05f);
  build.Hang("HouseLantern", 2, -3.02f);
  build.Hang("HouseVine", 1, -2.12f);

  // The room ends at 0.85, so the last three stand outside on the veranda.
  build.Furnish(1, {{"Oven", -2.42f},
                    {"Piggy Bank", -1.76f, 0.72f},
                    {"Cushion", -1.12f},
                    {"Home Totem", -0.55f},
                    {"Pirate Totem", 0.52f},
                    {"Golden Idol", 1.3f},
                    {"Hatchery", 2.02f},
                    {"Solar Panel", 2.78f, 0.95f}});
  build.Furnish(2, {{"Cartography Table", -2.35f},
                    {"Ice Totem", -1.7f},
                    {"Crystal Ball", -1.08f, 0.72f},
                    {"Museum Totem", -0.45f},
                    {"Candy Totem", 0.6f}});
  island.TreehouseParent = &build.Part();
}

// Two more floors on the hut.
void BuildLoft(IslandManager& island) {
  Carpenter build("LoftConversion", island.Object());
  build.Room(3, -2.85f, 0.2f, Color::Hex(0xFFD9CC), "HouseAwningCoral");
  build.Room(4, -2.85f, 0.2f, Color::Hex(0xFFE6D2), "HouseAwningCoral");
  build.Put("HouseRoundWindow", 4, -1.22f, 0.88f);
  for (const int storey : {3, 4}) {
    build.Floor(storey, -3.05f, 0.5f);
    build.Shelf(storey, -2.44f);
  }
  build.Hang("HouseVine", 4, -3);
  // The parapet's floor goes to storey 5 as well, hence the roof is listed on its own, apart from
  // the loft.
  island.ParapetDisablers.emplace_back(&build.Roof("LoftRoof", 5, -1.32f));

  // Two pieces share x -2.44: one on the floor and one lifted by ShelfHeight onto the shelf built
  // there.
  build.Furnish(3, {{"Weight Rack", -2.44f, 0.78f},
                    {"Radio", -2.44f, 0.56f, ShelfHeight},
                    {"Magic Totem", -1.88f},
                    {"Rowing Machine", -1.3f},
                    {"Fairy Lights", -1.3f, 0.85f, 0.6f},
                    {"Dungeon Totem", -0.72f},
                    {"Punching Bag", -0.2f, 0.9f}});
  build.Furnish(4, {{"Workbench", -2.44f, 0.78f},
                    {"Rainy Day Jar", -2.44f, 0.6f, ShelfHeight},
                    {"Forest Totem", -1.82f},
                    {"Diamond Idol", -1.22f, 0.76f},
                    {"Space Totem", -0.55f}});
  island.LoftConversionParent = &build.Part();
}

// A house of its own on the other side of the trunk, over a deck.
void BuildAnnexe(IslandManager& island) {
  Carpenter build("Annexe", island.Object());
  build.Post(3.2f, Storeys[1], Storeys[3]);
  build.Along("HouseRailing", 2, 0.92f, 3.15f);
  build.Along("HouseBunting", 3, 1.05f, 3.15f, -0.46f);
  build.Room(3, 0.5f, 3.1f, Color::Hex(0xC4F0E6), "HouseAwningTeal");
  build.Room(4, 0.5f, 3.1f, Color::Hex(0xD2EEFA), "HouseAwningTeal");
  build.Put("HouseRoundWindow", 3, 2.68f, 0.88f);
  for (const float x : {1.45f, 2.68f}) build.Put("HouseRoundWindow", 4, x, 0.88f);
  build.Shelf(3, 1.45f);
  build.Floor(2, 0.95f, 3.5f);
  // The loft's rooms end at 0.2 and these begin at 0.5, but the floors of both overlap from 0.3 to
  // 0.5.
  for (const int storey : {3, 4}) build.Floor(storey, 0.3f, 3.35f);
  build.Hang("HouseLantern", 4, 3.32f);
  build.Hang("HouseVine", 2, 3.4f);
  island.ParapetDisablers.emplace_back(&build.Roof("AnnexeRoof", 5, 1.8f));

  build.Furnish(2, {{"Hammock", 1.48f, 1.25f}, {"Telescope", 2.36f}, {"Balloon", 3.05f, 1}});
  build.Furnish(3, {{"Library Totem", 0.85f},
                    {"Desk", 1.45f, 0.78f},
                    {"Writing Materials", 1.45f, 0.56f, ShelfHeight},
                    {"Superhero Totem", 2.06f},
                    {"Still", 2.68f, 0.76f}});
  build.Furnish(4, {{"Frontier Totem", 0.85f},
                    {"Soda Fountain", 1.45f, 0.78f},
                    {"Steampunk Totem", 2.06f},
                    {"Platinum Idol", 2.68f, 0.78f}});
  island.AnnexeParent = &build.Part();
}

// A terrace in place of both roofs.
void BuildParapet(IslandManager& island) {
  Carpenter build("Parapet", island.Object());
  build.Put("HouseFlag", 5, -3.02f, 0).Add<Sway>(1.5f, 2.1f);
  build.Along("HouseBattlement", 5, -2.9f, 3.1f);
  build.Floor(5, -3.15f, 3.35f);
  build.Hang("HouseLantern", 5, -3.1f);
  build.Hang("HouseVine", 5, 3.28f);

  build.Furnish(5, {{"Storage Boxes", -2.6f},
                    {"Health Totem", -2},
                    {"Toolbox", -1.48f, 0.64f},
                    {"Medieval Totem", -0.96f},
                    {"Lucky Charm", -0.46f, 0.72f},
                    {"Artwork", 0.52f, 0.9f},
                    {"Submarine Totem", 1.14f},
                    {"Tesseract", 1.68f, 0.8f},
                    {"Desert Totem", 2.22f},
                    {"Lightning Rod", 2.8f, 1.1f}});
  island.ParapetParent = &build.Part();
}

}  // namespace

void BuildTreehouseRooms(IslandManager& island) {
  BuildTreehouse(island);
  BuildLoft(island);
  BuildAnnexe(island);
  BuildParapet(island);
}

}  // namespace omnira
