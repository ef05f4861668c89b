/*
 * Puts together the scenery by hanging sky, sea, island and launcher under one root object. Sky
 * and sea are mostly colour bands and flocks of pictures, the island is single sprites, and an
 * order from WorldOrder plus a small step settles what covers what. AddBand and AddFlock return
 * what they made, so the caller can still set waves or a tint. The launcher's parts are also
 * handed to a LauncherRig, which is let down once they are all there.
 */
#include "scenes/IslandBackdrop.h"

#include "cast/launch/LauncherRig.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/world/Particles.h"
#include "engine/world/Sprite.h"
#include "engine/world/Trail.h"
#include "foundation/WorldOrder.h"
#include "scenes/Band.h"
#include "scenes/Flock.h"
#include "scenes/Sway.h"
#include "shell/juice/Scenery.h"

namespace omnira {
namespace {

constexpr auto Hex = engine::Color::Hex;

Band& AddBand(SceneObject& parent, const char* name, float height, int order, Band::Shades shades) {
  return AddPlace(parent, name, {0, height}).Add<Band>(InWorld(order), std::move(shades));
}

Flock& AddFlock(SceneObject& parent, const char* name, float height, int order, const Flock::Names& pictures,
                const Flock::Manner& manner) {
  return AddPlace(parent, name, {0, height}).Add<Flock>(InWorld(order), pictures, manner);
}

void AddSky(SceneObject& parent) {
  // The band starts at 60 and its last shade lies at 61.1, and 60 - 61.1 is -1.1, the height at
  // which AddSea starts the open sea. Change one and the other has to follow, or the two no longer
  // meet at the horizon.
  AddBand(parent, "Sky", 60, WorldOrder::Sky,
          {{0, Hex(0x1F7FC8)},
           {30, Hex(0x1F7FC8)},
           {48, Hex(0x3FA6E6)},
           {54, Hex(0x7CCBF3)},
           {58.5f, Hex(0xCDEFFA)},
           {61.1f, Hex(0xFFF0D2)}});
  AddSprite(parent, "Sun", {2.5f, 5.9f}, InWorld(WorldOrder::Sky + 1), 1.3f);
  AddFlock(parent, "HighClouds", 7.2f, WorldOrder::Clouds, {"Cloud1", "Cloud2", "Cloud3"},
           {.Apart = 4.6f, .Above = 1.6f, .Sizes = {0.7f, 1.15f}, .Speed = 0.09f, .Follows = 0.5f});
  AddFlock(parent, "LowClouds", 1.5f, WorldOrder::Clouds, {"Cloud2", "Cloud3"},
           {.Apart = 3.8f, .Above = 1.3f, .Sizes = {0.4f, 0.7f}, .Speed = 0.05f, .Follows = 0.7f});
  AddFlock(parent, "Gulls", 3.4f, WorldOrder::Clouds + 1, {"Gull"},
           {.Apart = 5.2f, .Above = 1.9f, .Sizes = {0.5f, 0.9f}, .Speed = 0.45f, .Follows = 0.4f});
  AddFlock(parent, "FarIslands", -0.87f, WorldOrder::FarIslands, {"FarIsland1", "FarIsland2"},
           {.Apart = 6.1f, .Sizes = {0.9f, 1.1f}, .Follows = 0.8f});
}

void AddSea(SceneObject& parent) {
  AddBand(parent, "OpenSea", -1.1f, WorldOrder::Sea,
          {{0, Hex(0x9BE6EA)}, {0.35f, Hex(0x52C6DD)}, {1.8f, Hex(0x2C9FCD)}});
  AddFlock(parent, "Boats", -0.95f, WorldOrder::Sea + 1, {"Sailboat"},
           {.Apart = 13, .Sizes = {0.5f, 0.8f}, .Speed = -0.07f, .Follows = 0.7f});
  AddFlock(parent, "Glints", -1.8f, WorldOrder::Sea + 1, {"SeaGlint"},
           {.Apart = 0.3f, .Above = 0.6f, .Sizes = {0.5f, 1.3f}, .Speed = -0.05f, .Twinkle = 0.35f});
  AddBand(parent, "Swell", -2.62f, WorldOrder::Sea + 2,
          {{0, Hex(0xC8F4F6)}, {0.05f, Hex(0x62CBE2)}, {0.5f, Hex(0x2F9FD0)}, {30, Hex(0x2F9FD0)}})
      .Waves = {0.06f, 2.6f, 0.35f};

  // The water is see-through in its upper shades and opaque from 3.5 on, at -2.95 - 3.5 = -6.45.
  // Fish and light shafts take the order after this band, so its shades do not cover them; their
  // own faintness comes from SetColor.
  AddBand(parent, "Surf", -2.95f, WorldOrder::Surf,
          {{0, Hex(0xF4FFFF).WithAlpha(0.95f)},
           {0.06f, Hex(0x8FE3EE).WithAlpha(0.8f)},
           {0.1f, Hex(0x45B4DB).WithAlpha(0.62f)},
           {1.1f, Hex(0x1F7DB4).WithAlpha(0.8f)},
           {3.5f, Hex(0x12507F)},
           {30, Hex(0x0A2C4F)}})
      .Waves = {0.07f, 3.4f, 0.6f};
  AddFlock(parent, "Fish", -3.95f, WorldOrder::Surf + 1, {"ReefFish1", "ReefFish2"},
           {.Apart = 2.3f, .Above = 0.45f, .Sizes = {0.6f, 1}, .Speed = -0.22f})
      .SetColor(Hex(0xFFFFFF).WithAlpha(0.8f));
  AddFlock(parent, "LightShafts", -4.6f, WorldOrder::Surf + 1, {"LightShaft"},
           {.Apart = 1.1f, .Sizes = {0.8f, 1.2f}, .Speed = 0.04f, .Twinkle = 0.07f})
      .SetColor(Hex(0xBFF3FF).WithAlpha(0.14f));
}

void AddIsland(SceneObject& parent) {
  AddPlace(parent, "Ground").Add<Sprite>("IslandGround", InWorld(WorldOrder::Island));
  // Starts inactive. AddClock in MainScene.cpp finds this object by its name and gives it to the
  // TimedEventController, so the name has to be the same in both places.
  AddPlace(parent, "SnowyMaterial")
      .Add<Sprite>("IslandSnow", InWorld(WorldOrder::Island + 1))
      .Object()
      .SetActive(false);

  // A Sway of 0 means that the thing keeps still: the loop below then adds no Sway component.
  struct Growth {
    const char* Picture;
    Vec2 Place;
    float Scale, Sway;
  };
  constexpr Growth Plants[] = {
      {"Bush", {-2.5f, -2.02f}, 1, 0.8f},       {"Bush", {1.65f, -1.9f}, 0.8f, 0.8f},
      {"GrassTuft", {-0.22f, -2.1f}, 0.9f, 4},  {"GrassTuft", {0.2f, -2.12f}, 0.8f, 4},
      {"GrassTuft", {-1.45f, -2.12f}, 1, 4},    {"GrassTuft", {2.35f, -2.25f}, 0.8f, 4},
      {"Daisy", {-0.75f, -2.36f}, 1, 6},        {"Daisy", {0.55f, -2.5f}, 0.8f, 6},
      {"Daisy", {1.95f, -2.48f}, 0.9f, 6},      {"BeachRock", {-3.25f, -2.6f}, 1, 0},
      {"BeachShell", {-1.2f, -2.84f}, 0.8f, 0}, {"BeachStar", {1.15f, -2.82f}, 0.8f, 0}};
  // Raised before each use, so that no two plants sway in step: the first bush gets 0.17, the
  // second 0.34, the ninth and last swaying plant 1.53.
  float phase = 0;
  for (const auto& [picture, place, scale, sway] : Plants) {
    SceneObject& object = AddSprite(parent, picture, place, InWorld(WorldOrder::OnIsland), scale).Object();
    if (sway > 0) object.Add<Sway>(sway, 3.1f, phase += 0.17f);
  }
  SceneObject& crab = AddSprite(parent, "Crab", {0.1f, -2.8f}, InWorld(WorldOrder::OnIsland), 0.7f).Object();
  crab.Add<Sway>(7, 0.5f);
  tween::MoveLocalXTo(&crab, 2.2f, 9).With(Ease::InOutQuad).Loop(ForEver, LoopKind::BackAndForth);
}

void AddLauncher(SceneObject& parent) {
  // Hook, spring and trails are children of HookRotatorParent and turn with it, while stand and
  // barrel hang on the launcher itself. The launcher's scale applies to all of them, so the hook's
  // offset of 0.06 comes out as about 0.043.
  SceneObject& launcher = AddPlace(parent, "Launcher", {2.55f, -1.95f});
  launcher.SetLocalScale(0.72f);
  AddPlace(launcher, "Stand").Add<Sprite>("LauncherStand", InWorld(WorldOrder::Launcher));
  auto& rig = launcher.Add<LauncherRig>();
  SceneObject& hook = SceneObject::Create("HookRotatorParent", &launcher);
  rig.HookRotatorParent = &hook;
  rig.HookActualSprite = &AddPlace(hook, "HookActualSprite", {0.06f, 0})
                              .Add<Sprite>("LauncherHook", InWorld(WorldOrder::Launcher + 2));
  rig.SpringSprite = &AddPlace(hook, "SpringSprite", {-0.3f, 0})
                          .Add<Sprite>("LauncherSpring", InWorld(WorldOrder::Launcher + 1));
  rig.SpringSprite->Object().SetLocalRotation(90);
  rig.HarpoonBarrel =
      &AddPlace(launcher, "HarpoonBarrel").Add<Sprite>("LauncherBarrel", InWorld(WorldOrder::Launcher + 3));
  rig.HarpoonTrailParticles =
      &Particles::Create("HarpoonTrailParticles", &hook, InWorld(WorldOrder::Launcher + 1)).Object();
  auto& streak = rig.HarpoonTrailParticles->Add<Trail>();
  streak.Place = InWorld(WorldOrder::Launcher + 1);
  streak.Width = 0.55f;
  streak.Seconds = 0.5f;
  rig.HarpoonTrailAfterEffects =
      &Particles::Create("HarpoonTrailAfterEffects", &hook, InWorld(WorldOrder::Launcher + 1)).Object();
  // Comes last, when the lines above have filled in the rig's pointers.
  rig.LetDown();
}

}  // namespace

void BuildIslandBackdrop() {
  SceneObject& backdrop = SceneObject::Create("IslandBackdrop");
  AddSky(backdrop);
  AddSea(backdrop);
  AddIsland(backdrop);
  AddLauncher(backdrop);
}

}  // namespace omnira
