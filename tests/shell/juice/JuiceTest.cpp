/*
 * Requests shakes, flashes, slow motion and small entrances, lets a set time pass and reads the
 * camera, the picture or the time scale. Shaker, Flasher and Fricter each handle one kind of
 * effect and weigh a new request against the running one by its JuicePriority. Much of the testing
 * is about who wins: a lesser request is dropped, a greater one takes over at once. The fixture
 * builds its own small sheet with a button to hit and a picture to flash.
 */
#include "GameFixture.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Pointer.h"
#include "engine/world/Camera.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Fricter.h"
#include "shell/juice/Shaker.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

using enum JuicePriority;

// Target lies inside both parents and so moves with either of them, while the flashes lie beside
// them.
constexpr std::string_view Sheet = R"(
box JuiceSheet fill is Shaker
  box UIShakeParent fill
    box UIPunchParent fill
      button Target picture SoftBox size 100 100
  box Flashes fill is Flasher
    image FlashSprite hidden
)";

class JuiceTest : public GameFixture {
 protected:
  JuiceTest() {
    SceneObject::Create("Saves").Add<SaveGameManager>();
    SceneObject::Create("Camera").Add<Camera>();
    SceneObject::Create("Fricter").Add<Fricter>();
    // The text has to be read before JuiceSheet can be made from it.
    Layouts::Read(Sheet, "Test.screen");
    Layouts::Make("JuiceSheet", &Canvas::Create("Canvas", {888, 1579}).Object());
    Frames(1);
  }
  ~JuiceTest() override { Layouts::Read("", "Test.screen"); }

  static Vec2 Eye() { return Camera::Get()->Object().Position().Flat(); }
  // The position and not the local one, so that a movement of the surrounding UIShakeParent shows
  // here as well.
  static Vec2 Screens() { return Shaker::Get()->UIPunchParent->Position().Flat(); }
  static const Image& Flash() { return *Flasher::Get()->FlashSprite; }
};

TEST_F(JuiceTest, TheScreensShakeAlongWithTheWorld) {
  const Vec2 rest = Screens();
  for (const bool punch : {false, true}) {
    Shaker::Get()->RequestCameraShake({0.5f, 0.5f}, 0.4f, Important, {.PunchIt = punch, .Vibrato = 10});
    Seconds(0.07);
    EXPECT_GT(Eye().Length(), 0.01f);
    // The screens move against the camera by the same distance: with the eye at (0.3, 0) they
    // stand 0.3 to the left of their rest, and the sum is nearly zero.
    EXPECT_NEAR((Screens() - rest + Eye()).Length(), 0, 0.01f);
    Seconds(0.4);
    // After 0.47 seconds the shake of 0.4 is over. Exact equality makes sure that no remainder
    // adds up from shake to shake.
    EXPECT_EQ(Eye(), Vec2());
    EXPECT_EQ(Screens(), rest);
  }
}

TEST_F(JuiceTest, AFingerMeetsItsButtonHoweverTheScreensShake) {
  // The finger is placed once, before any shake, and does not follow the button.
  Player.MoveTo("Target");
  for (const bool punch : {false, true}) {
    Shaker::Get()->RequestCameraShake({2, 2}, 0.4f, Important, {.PunchIt = punch, .Vibrato = 10});
    Seconds(0.07);
    EXPECT_GT(Eye().Length(), 0.5f);
    EXPECT_EQ(Pointer::Over(), SceneObject::FindByName("Target"));
    Seconds(0.4);
  }
}

TEST_F(JuiceTest, WhatPopsUpGrowsOutOfNothing) {
  SceneObject& object = Flasher::Get()->FlashSprite->Object();
  PopUp(object, 0.3f, 2);
  EXPECT_TRUE(object.Active());
  // No frame has passed since the call, so the object is active but never seen at its full size
  // first.
  EXPECT_EQ(object.LocalScale().X, 0);
  Seconds(0.4);
  EXPECT_FLOAT_EQ(object.LocalScale().X, 2);
}

TEST_F(JuiceTest, ANewGlimpseIsNotCutShortByTheOneBefore) {
  Image& image = *Flasher::Get()->FlashSprite;
  for (int glimpse = 0; glimpse < 2; ++glimpse) {
    // The first glimpse would go at 1 second, but the second begins at 0.8. At 1.6 the picture
    // must still be full; the second goes at 1.8 and has faded by 1.9, before the last check at
    // 2.1.
    Glimpse(image, {.In = 0.1f, .GoesAt = 1, .Out = 0.1f});
    Seconds(0.8);
    EXPECT_FLOAT_EQ(image.Alpha(), 1);
  }
  Seconds(0.5);
  EXPECT_FLOAT_EQ(image.Alpha(), 0);
}

TEST_F(JuiceTest, WhatWasMadeForAShowGoesAlsoWhenHidden) {
  const Ref<SceneObject> show = &SceneObject::Create("Show");
  DestroyAfter(*show, 1);
  // The countdown has to go on although the object is inactive from here. The Ref turns false once
  // the object is destroyed.
  show->SetActive(false);
  Seconds(0.9);
  EXPECT_TRUE(show);
  Seconds(0.2);
  EXPECT_FALSE(show);
}

TEST_F(JuiceTest, AnImportantShakeRefusesLesserOnes) {
  Shaker& shaker = *Shaker::Get();
  // A shake without any strength holds the camera still and, being very important, turns the next
  // one away.
  shaker.RequestCameraShake({}, 0.2f, VeryImportant);
  shaker.RequestCameraShake({1, 1}, 0.2f, Important);
  Seconds(0.1);
  EXPECT_EQ(Eye(), Vec2());
  // Equal importance is enough to replace a running shake.
  shaker.RequestCameraShake({1, 1}, 0.2f, VeryImportant);
  Seconds(0.05);
  EXPECT_NE(Eye(), Vec2());
}

TEST_F(JuiceTest, WhoTurnedShakesDownSeesOnlyTheGreatest) {
  SaveGameManager::Get()->SaveSettings({.ShakeMagnitude = 0});
  Shaker::Get()->RequestCameraShake({1, 1}, 0.2f, Important);
  Seconds(0.1);
  EXPECT_EQ(Eye(), Vec2());
  // Just as important as the one before; only the option lets it past the player's setting.
  Shaker::Get()->RequestCameraShake({1, 1}, 0.2f, Important, {.IgnoreShakeSupression = true});
  Seconds(0.1);
  EXPECT_NE(Eye(), Vec2());
}

TEST_F(JuiceTest, AFlashGivesWayOnlyToAGreaterOne) {
  Flasher& flasher = *Flasher::Get();
  const Color red{1, 0, 0, 1}, white{1, 1, 1, 0.8f};
  flasher.RequestFlash(red, 0.2f);
  EXPECT_EQ(Flash().Alpha(), 0);
  // The rise takes 0.2 seconds, so red has just reached its full colour.
  Seconds(0.22);
  EXPECT_EQ(Flash().Color(), red);
  // This white one has the default priority, as red has, and is refused. Only the greater priority
  // below replaces red.
  flasher.RequestFlash(white, 0, 0.1f, 0.3f);
  Frames(1);
  EXPECT_EQ(Flash().Color(), red);
  flasher.RequestFlash(white, 0, 0.1f, 0.3f, VeryImportant);
  Frames(1);
  EXPECT_EQ(Flash().Color(), white) << "at once, without a rise";
  // White lasts 0.1 and 0.3 seconds, 0.4 in all, after which the picture is switched off.
  Seconds(0.5);
  EXPECT_FALSE(Flash().Object().Active());
}

TEST_F(JuiceTest, SlowMotionFollowsItsCurveInRealTime) {
  Fricter& fricter = *Fricter::Get();
  fricter.RequestFriction(Curve::Straight(0.2f, 1), 1);
  Seconds(0.5);
  // Halfway from 0.2 to 1 the curve stands at 0.2 + 0.8 * 0.5 = 0.6. The half second is real time,
  // not slowed along with the game.
  EXPECT_NEAR(Time::Scale(), 0.6f, 0.03f);
  fricter.RequestFriction(Curve::Straight(0.1f, 0.1f), 1);
  Seconds(0.25);
  // The second request was refused: the first curve goes on and has reached 0.8 after 0.75
  // seconds, where the other would give 0.1.
  EXPECT_GT(Time::Scale(), 0.7f);
  fricter.RequestFriction(Curve::Straight(0.1f, 0.1f), 0.5f, VeryImportant);
  Seconds(0.25);
  EXPECT_FLOAT_EQ(Time::Scale(), 0.1f);
  // The greater request lasts 0.5 seconds and is over after 0.55.
  Seconds(0.3);
  EXPECT_EQ(Time::Scale(), 1);

  fricter.RequestFriction(Curve::Straight(0, 0), 1);
  Frames(3);
  EXPECT_EQ(Time::Scale(), 1) << "a full stop lasts one frame";
  fricter.RequestFriction(Fricter::StrongRampCurve, 1);
  Frames(2);
  // Destroyed in the middle of a slow motion, it has to give the time scale back, as nobody else
  // would.
  fricter.Object().Destroy();
  EXPECT_EQ(Time::Scale(), 1) << "the next scene runs as usual";
}

}  // namespace
}  // namespace omnira
