#include "scenes/IslandBackdrop.h"

#include "engine/scene/SceneObject.h"
#include "scenes/Band.h"
#include "scenes/Flock.h"

namespace omnira {
namespace {

constexpr auto Hex = engine::Color::Hex;

Sorting At(int order) {
  return Sorting("World", order);
}

template <class T, class... Args>
T& Add(SceneObject* parent, const char* name, Vec2 place, Args&&... args) {
  SceneObject& object = SceneObject::Create(name, parent);
  object.SetLocalPosition(place);
  return object.Add<T>(std::forward<Args>(args)...);
}

void AddSky(SceneObject* parent) {
  Add<Band>(parent, "Sky", {0, 30}, At(WorldOrder::Sky),
            Band::Shades{{0, Hex(0x1F7FC8)},
                         {18, Hex(0x3FA6E6)},
                         {24, Hex(0x7CCBF3)},
                         {28.5f, Hex(0xCDEFFA)},
                         {31.1f, Hex(0xFFF0D2)}});
  Add<Flock>(
      parent, "HighClouds", {0, 7.2f}, At(WorldOrder::Clouds), Flock::Names{"Cloud1", "Cloud2", "Cloud3"},
      Flock::Manner{
          .Apart = 4.6f, .Above = 1.6f, .Smallest = 0.7f, .Largest = 1.15f, .Speed = 0.09f, .Follows = 0.5f});
  Add<Flock>(
      parent, "LowClouds", {0, 1.5f}, At(WorldOrder::Clouds), Flock::Names{"Cloud2", "Cloud3"},
      Flock::Manner{
          .Apart = 3.8f, .Above = 1.3f, .Smallest = 0.4f, .Largest = 0.7f, .Speed = 0.05f, .Follows = 0.7f});
  Add<Flock>(
      parent, "Gulls", {0, 3.4f}, At(WorldOrder::Clouds + 1), Flock::Names{"Gull"},
      Flock::Manner{
          .Apart = 5.2f, .Above = 1.9f, .Smallest = 0.5f, .Largest = 0.9f, .Speed = 0.45f, .Follows = 0.4f});
  Add<Flock>(parent, "FarIslands", {0, -0.87f}, At(WorldOrder::FarIslands),
             Flock::Names{"FarIsland1", "FarIsland2"},
             Flock::Manner{.Apart = 6.1f, .Smallest = 0.9f, .Largest = 1.1f, .Follows = 0.8f});
  Add<Flock>(parent, "Boats", {0, -0.95f}, At(WorldOrder::Sea + 1), Flock::Names{"Sailboat"},
             Flock::Manner{.Apart = 13, .Smallest = 0.5f, .Largest = 0.8f, .Speed = -0.07f, .Follows = 0.7f});
}

void AddSea(SceneObject* parent) {
  Add<Band>(parent, "OpenSea", {0, -1.1f}, At(WorldOrder::Sea),
            Band::Shades{{0, Hex(0x9BE6EA)}, {0.35f, Hex(0x52C6DD)}, {1.8f, Hex(0x2C9FCD)}});
  Add<Flock>(parent, "Glints", {0, -1.8f}, At(WorldOrder::Sea + 1), Flock::Names{"SeaGlint"},
             Flock::Manner{.Apart = 0.3f,
                           .Above = 0.6f,
                           .Smallest = 0.5f,
                           .Largest = 1.3f,
                           .Speed = -0.05f,
                           .Twinkle = 0.35f});
  Add<Band>(
      parent, "Swell", {0, -2.62f}, At(WorldOrder::Sea + 2),
      Band::Shades{{0, Hex(0xC8F4F6)}, {0.05f, Hex(0x62CBE2)}, {0.5f, Hex(0x2F9FD0)}, {30, Hex(0x2F9FD0)}})
      .Waves = {0.06f, 2.6f, 0.35f};
  Add<Flock>(parent, "Fish", {0, -3.95f}, At(WorldOrder::Surf + 1), Flock::Names{"ReefFish1", "ReefFish2"},
             Flock::Manner{.Apart = 2.3f, .Above = 0.45f, .Smallest = 0.6f, .Largest = 1, .Speed = -0.22f})
      .SetColor(Hex(0xFFFFFF).WithAlpha(0.8f));
  Add<Band>(parent, "Surf", {0, -2.95f}, At(WorldOrder::Surf),
            Band::Shades{{0, Hex(0xF4FFFF).WithAlpha(0.95f)},
                         {0.06f, Hex(0x8FE3EE).WithAlpha(0.8f)},
                         {0.1f, Hex(0x45B4DB).WithAlpha(0.62f)},
                         {1.1f, Hex(0x1F7DB4).WithAlpha(0.8f)},
                         {3.5f, Hex(0x12507F)},
                         {30, Hex(0x0A2C4F)}})
      .Waves = {0.07f, 3.4f, 0.6f};
  Add<Flock>(
      parent, "LightShafts", {0, -4.6f}, At(WorldOrder::Surf + 1), Flock::Names{"LightShaft"},
      Flock::Manner{.Apart = 1.1f, .Smallest = 0.8f, .Largest = 1.2f, .Speed = 0.04f, .Twinkle = 0.07f})
      .SetColor(Hex(0xBFF3FF).WithAlpha(0.14f));
}

}  // namespace

void BuildIslandBackdrop() {
  SceneObject& backdrop = SceneObject::Create("IslandBackdrop");
  AddSky(&backdrop);
  AddSea(&backdrop);
}

}  // namespace omnira
