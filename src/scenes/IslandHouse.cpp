/*
 * Builds the palm and the treehouse on the island, together with the managers that run them.
 * Everything hangs on one root object, which carries the IslandManager, the TreehouseManager and,
 * once the floors are laid, the HardpointManager. The builders make objects and leave pointers to
 * them in a manager or in TheTree. The IslandManager is added first, because the rooms and the
 * ornaments are given a reference to it.
 */
#include "scenes/IslandHouse.h"

#include "engine/world/Caption.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "pets/island/HardpointManager.h"
#include "pets/island/IslandManager.h"
#include "pets/island/IslandOrder.h"
#include "pets/island/TheTree.h"
#include "pets/treehouse/NextBuildingHhinter.h"
#include "pets/treehouse/TreehouseManager.h"
#include "scenes/Sway.h"
#include "scenes/TreehouseRooms.h"
#include "shell/juice/Scenery.h"

namespace omnira {
namespace {

using enum IslandElement;

// Storey is an index into Storeys, which gives the height, and Pets becomes the preferred
// capacity. A new row belongs at the end of the table, as saved indexes would otherwise mean
// another floor.
struct Floor {
  IslandElement ComesWith;
  int Storey;
  float MinX, MaxX;
  int Pets;
};
// Saves know a floor by its place in this table.
constexpr Floor Floors[] = {
    {Island, 0, -2.4f, 1.8f, 3}, {Treehouse, 1, -2.2f, 2.5f, 3}, {Treehouse, 2, -2.3f, 0.5f, 2},
    {Loft, 3, -2.3f, -0.7f, 1},  {Loft, 4, -2.3f, -0.7f, 1},     {Annexe, 3, 1.1f, 2.6f, 1},
    {Annexe, 4, 1.1f, 2.6f, 1},  {Annexe, 2, 1.55f, 2.95f, 1},   {Parapet, 5, -2.25f, 1.95f, 3}};

SceneObject& AddPicture(SceneObject& parent, const char* picture, Sorting standing, Vec2 place = {}) {
  return AddSprite(parent, picture, place, standing).Object();
}

void AddFloors(SceneObject& island) {
  auto& floors = island.Add<HardpointManager>();
  // Row 0 runs from -2.4 to 1.8, so its platform stands at x -0.3, is 4.2 wide and gets index 0.
  // It is the one row that comes with Island, which makes it the island special.
  for (int index = 0; const Floor& floor : Floors) {
    const Vec3 middle{(floor.MinX + floor.MaxX) / 2, Storeys[std::size_t(floor.Storey)], -1};
    auto& platform = AddPlace(island, "Hardpoint", middle).Add<NeoHardpoint>();
    platform.HardpointIndex = index++;
    platform.Width = floor.MaxX - floor.MinX;
    platform.PreferredCapacity = floor.Pets;
    platform.IsIslandSpecial = floor.ComesWith == Island;
    floors.Platforms.push_back({floor.ComesWith, &platform});
  }
}

void AddFronds(SceneObject& crown) {
  struct Frond {
    float Degrees, Scale;  // upwards from level, on either side
    bool IsLeft, IsBehind;
  };
  constexpr Frond Fronds[] = {{88, 0.85f, false, true},  {55, 0.95f, false, true},  {50, 0.95f, true, true},
                              {15, 1, false, true},      {12, 1, true, true},       {-18, 1, false, false},
                              {-20, 1, true, false},     {28, 1.08f, false, false}, {30, 1.08f, true, false},
                              {74, 0.85f, false, false}, {70, 0.8f, true, false}};
  float phase = 0;
  for (const Frond& frond : Fronds) {
    SceneObject& object = frond.IsBehind ? AddPicture(crown, "PalmFrondBehind", IslandOrder::FrondsBehind())
                                         : AddPicture(crown, "PalmFrond", IslandOrder::Fronds());
    // A left frond is the same picture mirrored by a negative x scale, and its angle changes sign
    // with it: the one at 50 degrees is turned by -50, which still lifts its tip.
    const float side = frond.IsLeft ? -1.0f : 1.0f;
    object.SetLocalScale({side * frond.Scale, frond.Scale, 1});
    object.SetLocalRotation(side * frond.Degrees);
    object.Add<Sway>(2.5f, 4.3f, phase += 0.13f);
  }
}

// The tallest palm reaches up behind the player's gold, which is read more easily against a cloud.
void AddCloudAround(SceneObject& topSegment) {
  SceneObject& cloud = AddPicture(topSegment, "Cloud1", IslandOrder::CrownCloud(), {0, 8.5f});
  cloud.SetLocalScale({1.7f, 1.5f, 1});
}

void AddPalm(SceneObject& island) {
  auto& tree = AddPlace(island, "TheTree", {0, -0.8f}).Add<TheTree>();
  for (const char* segment : {"PalmTrunk1", "PalmTrunk2", "PalmTrunk3"})
    tree.SegmentPool.push_back(&AddPicture(tree.Object(), segment, IslandOrder::Trunk()));
  tree.Crown = &AddPlace(tree.Object(), "Crown");
  AddFronds(*tree.Crown);
  // The last segment in the pool is PalmTrunk3, and the cloud becomes its child. The pool has to
  // be filled by now, since back() on an empty one is undefined.
  AddCloudAround(*tree.SegmentPool.back());
  for (const Vec2 place : {Vec2{-0.16f, -0.12f}, Vec2{0.14f, -0.18f}, Vec2{0, -0.28f}})
    AddPicture(*tree.Crown, "Coconut", IslandOrder::Coconuts(), place);
}

void AddOrnaments(IslandManager& island) {
  SceneObject& sign = AddPicture(island.Object(), "CapacitySign", IslandOrder::Furniture(), {-3.02f, -0.98f});
  island.CapacityDisplay =
      &AddPlace(sign, "CapacityDisplay", {0.13f, 0.02f})
           .Add<Caption>(IslandOrder::OnFurniture(), TextLook{.Font = "qzBorder", .Size = 26, .Wrap = false});

  SceneObject& tribute =
      AddPicture(island.Object(), "GoldGenesis", IslandOrder::Furniture(), {0.85f, -1.62f});
  tribute.SetLocalScale(0.8f);
  // AddPicture returns the object and not the sprite, so the sprite is looked up on it here.
  island.GenesisTribute = tribute.Find<Sprite>();

  island.PartyParticles =
      &Particles::Create("PartyParticles", &island.Object(), IslandOrder::Markers()).Object();
  island.PartyParticles->SetLocalPosition({0, 8.4f});
  island.PartyParticles->SetActive(false);
}

}  // namespace

void BuildIslandHouse() {
  SceneObject& root = SceneObject::Create("Island");
  auto& island = root.Add<IslandManager>();
  root.Add<TreehouseManager>();
  AddFloors(root);
  AddPalm(root);
  BuildTreehouseRooms(island);
  AddOrnaments(island);
  AddPlace(root, "NextBuildingHhinter", {0, -1.9f, -3}).Add<NextBuildingHhinter>();
}

}  // namespace omnira
