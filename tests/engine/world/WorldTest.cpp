/*
 * Sets up sprites, colliders, particles, figures and trails before a small camera and checks what
 * is seen or touched. What is seen is read from one pixel of a picture painted in software, what
 * is touched is asked of the colliders at the same kind of window position. Changes that take time
 * are given frames or seconds first, as their counts and places depend on the clock.
 */
#include "engine/EngineFixture.h"
#include "engine/input/Input.h"
#include "engine/scene/CopyLooks.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/Figure.h"
#include "engine/world/FigureClip.h"
#include "engine/world/Particles.h"
#include "engine/world/SceneDrawer.h"
#include "engine/world/SortingGroup.h"
#include "engine/world/Trail.h"

namespace engine {
namespace {

constexpr Vec2 WindowSize{90, 160};
constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

// Packs a colour as the painter's pixels hold it: red in the lowest byte, then green and blue,
// with the highest byte full. Red becomes 0xFF0000FF.
std::uint32_t Bytes(Color color) {
  return std::uint32_t(color.R * 255) | std::uint32_t(color.G * 255) << 8 |
         std::uint32_t(color.B * 255) << 16 | 0xFF000000;
}

}  // namespace

// One world unit is ten pixels; the camera looks at the middle of the world.
class WorldTest : public EngineFixture {
 protected:
  WorldTest() {
    Input::ResizeWindow(WindowSize);
    SceneObject::Create("Camera").Add<Camera>().SetSize(8);
    Frames(1);
  }

  static Sprite& AddSquare(Color color, Vec3 place = {}, Sorting standing = {},
                           SceneObject* parent = nullptr) {
    SceneObject& object = SceneObject::Create("Square", parent);
    object.SetLocalPosition(place);
    auto& sprite = object.Add<Sprite>("WhitePixel", standing);
    sprite.SetSize({2, 2});
    sprite.SetColor(color);
    return sprite;
  }

  // Paints the whole scene anew for each question. Window rows count from the bottom and the
  // painter's from the top, so the middle of the world, at pixel (45, 80), is read from row 160 -
  // 1 - 80 = 79.
  static std::uint32_t SeenAt(Vec2 place) {
    SoftPainter painter(int(WindowSize.X), int(WindowSize.Y));
    painter.Clear(Color::Hex(0));
    SceneDrawer::Draw(painter);
    const Vec2 pixel = Camera::Get()->ToWindow(place);
    return painter
        .Finish()[std::size_t(WindowSize.Y - 1 - pixel.Y) * std::size_t(WindowSize.X) + std::size_t(pixel.X)];
  }

  // The type of the shape decides: a float is a circle's radius, a Vec2 the size of a box.
  static Collider& AddCollider(Vec3 place, auto shape) {
    SceneObject& object = SceneObject::Create("Touchable");
    object.SetLocalPosition(place);
    return object.Add<Collider>(shape);
  }
  static Collider* Tapped(Vec2 place) { return Collider::At(Camera::Get()->ToWindow(place)); }
};

TEST_F(WorldTest, SpritesStandByLayerOrderAndDepthAndGroupsStandAsOne) {
  // The nearest, at -9, is made between the two others, so neither the first nor the last made
  // could win by chance.
  AddSquare(Red, {0, 0, -5});
  AddSquare(Green, {0, 0, -9});
  AddSquare(Red, {0, 0, -7});
  EXPECT_EQ(SeenAt({0, 0}), Bytes(Green)) << "nearer to the camera";
  AddSquare(Blue, {}, Sorting("World", 1));
  EXPECT_EQ(SeenAt({0, 0}), Bytes(Blue)) << "a greater order counts before depth";

  SceneObject& group = SceneObject::Create("Group");
  group.Add<SortingGroup>(Sorting("World", 2));
  AddSquare(Red, {}, Sorting("World", -3), &group);
  AddSquare(Green, {}, Sorting("World", -3), &group);
  EXPECT_EQ(SeenAt({0, 0}), Bytes(Green)) << "later in the tree, within a group that stands before the rest";
}

TEST_F(WorldTest, ASpriteKeepsItsPicturesShapeAndIsDrawnAtEachSpot) {
  auto& sprite = AddSquare(Red);
  sprite.SetSize({2, 8});
  // The picture is square, so without stretching it fills 2 by 2 of the 2 by 8 and ends at a
  // height of 1.
  EXPECT_EQ(SeenAt({0, 2}), Bytes(Color::Hex(0)));
  sprite.Stretches = true;
  EXPECT_EQ(SeenAt({0, 2}), Bytes(Red));
  sprite.Spots = {{-3, 0}, {3, 0}};
  EXPECT_EQ(SeenAt({0, 0}), Bytes(Color::Hex(0)));
  EXPECT_EQ(SeenAt({-3, 0}), Bytes(Red));
  EXPECT_EQ(SeenAt({3, 0}), Bytes(Red));
}

TEST_F(WorldTest, ATapTakesTheNearestColliderThatIsSwitchedOn) {
  Collider& far = AddCollider({1, 1, 0}, Vec2{2, 2});
  Collider& near = AddCollider({1, 1, -1}, 0.5f);
  EXPECT_EQ(Tapped({1, 1}), &near);
  // The point is about 0.57 from the middle, more than the radius of 0.5, while the box reaches to
  // 2.
  EXPECT_EQ(Tapped({1.4f, 1.4f}), &far) << "beside the circle, within the box";
  EXPECT_EQ(Tapped({3, 1}), nullptr);
  near.SetEnabled(false);
  EXPECT_EQ(Tapped({1, 1}), &far);
  far.Object().SetLocalScale(0);
  EXPECT_EQ(Tapped({1, 1}), nullptr) << "what has shrunk to nothing can't be touched";
  far.Object().SetLocalScale({1, 1});
  far.Object().SetActive(false);
  EXPECT_EQ(Tapped({1, 1}), nullptr);
}

TEST_F(WorldTest, ACircleFindsAllThatItTouches) {
  Collider& head = AddCollider({}, 0.5f);
  Collider& box = AddCollider({2, 0}, Vec2{2, 2});
  box.Object().SetLocalRotation(45);  // its corner now reaches to 0.59
  Collider& circle = AddCollider({0, 1}, 0.45f);
  std::vector<Collider*> touched;
  head.FindTouched(touched);
  EXPECT_TRUE(touched.empty());
  // The box's corner is now about 0.48 away, within the radius of 0.5, and the circle's middle
  // 0.91, within 0.5 + 0.45. The head itself is not among the touched.
  head.Object().SetLocalPosition({0.12f, 0.1f});
  head.FindTouched(touched);
  EXPECT_EQ(touched, (std::vector{&box, &circle}));
}

TEST_F(WorldTest, ParticlesAreBornInTimeInBurstsAndOnDemand) {
  auto& stars = Particles::Create("AppearanceParticles", nullptr);
  stars.Object().SetActive(false);
  stars.Burst = 7;
  // The settings are made while the object is off, so the first burst comes with its first frame
  // and the second 0.2 seconds later.
  stars.Bursts = 2;
  stars.Interval = 0.2f;
  stars.Object().SetActive(true);
  Frames(1);
  EXPECT_EQ(stars.Count(), 7);
  Seconds(0.25);
  EXPECT_EQ(stars.Count(), 14);
  stars.Emit(5);
  EXPECT_EQ(stars.Count(), 19);
  stars.Emit(100'000);
  EXPECT_LE(stars.Count(), 300) << "an effect has a most";
  Seconds(2);
  EXPECT_EQ(stars.Count(), 0);

  stars.Burst = 0;
  stars.Rate = 30;
  Seconds(0.4);
  EXPECT_EQ(stars.Count(), 12);
  // What is due in one frame is far more than an int can hold, and must still come out as the most
  // an effect may have.
  stars.Rate = 1e30f;
  Frames(1);
  EXPECT_EQ(stars.Count(), 300);
  stars.Emits = false;
  Seconds(2);
  EXPECT_EQ(stars.Count(), 0);
}

TEST_F(WorldTest, ACopyOfParticlesHasTheirSettings) {
  auto& stars = Particles::Create("PopParticles", nullptr);
  stars.Burst = 3;
  stars.InRealTime = true;
  SceneObject& copy = CopyLooks(stars.Object(), nullptr);
  Frames(1);
  EXPECT_EQ(copy.Find<Particles>()->Count(), 3);
  EXPECT_TRUE(copy.Find<Particles>()->InRealTime);
  EXPECT_NE(copy.Children().at(0)->Find<Particles>(), nullptr) << "with those that come with them";
}

TEST_F(WorldTest, AFigureClosesItsEyesForABlinkAndBreathesOn) {
  auto& figure = Figure::Create("Pet", "Pet_Egghog", nullptr);
  SceneObject& eyes = *figure.Object().Child("Body/Eyes");
  EXPECT_EQ(&eyes, &figure.Eyes().Object());
  figure.Play("BlinkClip");
  EXPECT_TRUE(FramesUntil([&] { return eyes.LocalScale().Y < 0.2f; }, 0.3));
  Seconds(0.5);
  EXPECT_EQ(eyes.LocalScale().Y, 1);

  figure.Play("DanceClip");
  Seconds(10.1);
  EXPECT_NE(figure.Object().Child("Body")->LocalPosition().Y, 0) << "a dance has no end";
  figure.Play("MeanClip");
  // No frame passes in between: playing another clip has to undo at once what the dance moved.
  EXPECT_EQ(figure.Object().Child("Body")->LocalPosition(), Vec3());
}

TEST_F(WorldTest, ATrailShowsWhereItsObjectJustWas) {
  SceneObject& finger = SceneObject::Create("Finger");
  finger.Add<Trail>();
  for (int step = 0; step <= 6; ++step) {
    finger.SetLocalPosition({float(step) * 0.5f, 0});
    Frames(1);
  }
  // The finger has no sprite and has moved on to 3, so what shows at 2.5 is its trail. Once it
  // rests the trail fades away.
  EXPECT_NE(SeenAt({2.5f, 0}), Bytes(Color::Hex(0)));
  Seconds(1);
  EXPECT_EQ(SeenAt({2.5f, 0}), Bytes(Color::Hex(0)));
}

}  // namespace engine
