/*
 * Runs four small movements on otherwise empty objects and samples place or size at chosen
 * moments. The wobble and the tap reaction are components that stay on their object, while the
 * bounce and the swell are started once by a call and then run by themselves. The fixture adds
 * nothing, so its engine frames alone move things.
 */
#include <cmath>

#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "shell/input/FingerTappable.h"
#include "shell/juice/Bouncedown.h"
#include "shell/juice/PerlinWobble.h"
#include "shell/juice/SimpleSwell.h"

namespace omnira {

using SmallBehavioursTest = EngineFixture;

TEST_F(SmallBehavioursTest, AWobbleStaysAboutItsPlace) {
  SceneObject& object = SceneObject::Create("Drifter");
  object.SetLocalPosition({3, 4});
  auto& wobble = object.Add<PerlinWobble>();
  wobble.perlinMagnitude = 2;
  float farthest = 0;
  for (int i = 0; i < 1000; ++i) {
    Frames(1);
    const Vec3 way = object.LocalPosition() - Vec3{3, 4};
    farthest = std::max({farthest, std::abs(way.X), std::abs(way.Y)});
  }
  EXPECT_GT(farthest, 0.3f);
  // A magnitude of 2 is the whole width of the wobble, so it strays at most 1 to either side.
  EXPECT_LE(farthest, 1);
  // Without strength the object returns exactly to its place, so no drift has crept into it.
  wobble.perlinMagMulti = 0;
  Frames(1);
  EXPECT_EQ(object.LocalPosition(), (Vec3{3, 4}));
}

TEST_F(SmallBehavioursTest, ABounceRisesAndFallsDeeper) {
  SceneObject& object = SceneObject::Create("Text");
  // The Bouncedown is gone at the end of this line, and the movement must run on without it.
  Bouncedown{}.DoIt(object);
  Seconds(0.5);
  EXPECT_NEAR(object.LocalPosition().Y, 1, 0.1f);
  Seconds(1.1);
  EXPECT_NEAR(object.LocalPosition().Y, -3, 1e-4f);
}

TEST_F(SmallBehavioursTest, ASwellDucksStretchesAndHops) {
  SceneObject& object = SceneObject::Create("Text");
  SimpleSwell{}.Swellergize(object);
  const struct {
    double Until;
    float Height, Rise;
  } moments[] = {{0.1, 0.9f, 0}, {0.15, 1.5f, 0}, {0.5, 1.2f, 25}, {0.75, 1, 0}};
  double passed = 0;
  for (const auto& [until, height, rise] : moments) {
    // Until counts from the start, so only the difference is waited for: 0.1, 0.05, 0.35 and 0.25
    // seconds.
    Seconds(until - passed);
    passed = until;
    EXPECT_NEAR(object.LocalScale().Y, height, 0.15f) << until;
    EXPECT_NEAR(object.LocalPosition().Y, rise, 5) << until;
  }
}

TEST_F(SmallBehavioursTest, EveryTapIsToldButTheReactionEndsFirst) {
  auto& tappable = SceneObject::Create("Box").Add<FingerTappable>();
  tappable.reaction = ReactionType::Punch;
  int taps = 0;
  tappable.OnTap.Add({&tappable, [&taps](SceneObject&) { ++taps; }});
  tappable.Tap();
  Seconds(0.1);
  // Comes in the middle of the first punch: it is counted, but starts no second one.
  tappable.Tap();
  EXPECT_EQ(taps, 2);
  Seconds(0.25);
  // Now 0.35 seconds after the first tap. A punch begun anew at 0.1 would last until 0.4 and still
  // show in the scale.
  EXPECT_EQ(tappable.Object().LocalScale(), (Vec3{1, 1, 1})) << "one punch of 0.3 seconds";
}

}  // namespace omnira
