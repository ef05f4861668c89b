/*
 * Makes notices on the flasher canvas and checks where they end up and which of them can still be
 * seen. Say and Float each make one notice and return its scene object, whose Floating part then
 * answers IsSeen. The tests call ExpectAllInPlace before they ask IsSeen, since that check is the
 * one that looks at the screen.
 */
#include "GameFixture.h"
#include "ScreenChecks.h"
#include "columns/meter/StattacoNotification.h"
#include "engine/input/Input.h"
#include "engine/ui/Layouts.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SmallTopNotification.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"

namespace omnira {
namespace {

class FloatingTest : public GameFixture {
 protected:
  FloatingTest() { Open("before-reset"); }

  static SceneObject& Say(std::string words) {
    return GenericCentralNotification::SelfInstantiateAndGoWithText(std::move(words)).Object();
  }
  static SceneObject& Float(Vec3 place, float scale, std::string words) {
    auto& notice = Layouts::Make<StattacoNotification>(Bossman::Get()->FlasherCanvas.Get());
    notice.StattacoText->SetText(std::move(words));
    notice.Object().SetLocalPosition(place);
    notice.Object().SetLocalScale(scale);
    // The Floating part gets the same scale as the object, so both start from one size.
    notice.Object().Find<Floating>()->FullScale = scale;
    return notice.Object();
  }
  static bool IsSeen(const SceneObject& notice) { return notice.Find<Floating>()->IsSeen(); }
  // Looks at the screen first.
  static void ExpectAllInPlace() { EXPECT_EQ(FindStrayFloats(), std::vector<std::string>()); }
};

TEST_F(FloatingTest, WordsStayInTheWindowAndOffTheButtons) {
  // An upright window, a narrower and taller one, and one that lies on its side: 3 windows with 40
  // notices each.
  for (const Vec2 window : {Vec2{750, 1334}, Vec2{540, 1200}, Vec2{1280, 720}}) {
    Input::ResizeWindow(window);
    for (const float x : {-900.f, -300.f, 0.f, 420.f})
      for (const float y : {-800.f, -600.f, 0.f, 700.f, 2000.f})
        for (const float scale : {1.f, 3.5f}) {
          SceneObject& notice = Float({x, y}, scale, "Droppers +50%");
          ExpectAllInPlace();
          EXPECT_TRUE(IsSeen(notice)) << x << ", " << y << " in " << window.X;
          // Gone before the next is made, and a frame later, since a newer notice at the same
          // place hides the older one.
          notice.Destroy();
          Frames(1);
        }
  }
}

TEST_F(FloatingTest, TheNewestTakesThePlaceOfTheOneBefore) {
  SceneObject &first = Float({0, 0}, 2, "+40%"), &beside = Float({0, 300}, 2, "+1 Pet Jumps");
  ExpectAllInPlace();
  EXPECT_TRUE(IsSeen(first));
  // Only 20 and 10 units from the first, so it covers that one, while the notice 300 units away
  // stays clear.
  SceneObject& second = Float({20, 10}, 2, "+60%");
  ExpectAllInPlace();
  EXPECT_FALSE(IsSeen(first));
  EXPECT_TRUE(IsSeen(second) && IsSeen(beside));
}

TEST_F(FloatingTest, AScreenThatComesLaterHidesIt) {
  SceneObject& before = Say("Bubble Frenzy!");
  ExpectAllInPlace();
  MessageBox::Tell("Notice", "Saved");
  Seconds(0.3);
  SceneObject& after = Say("Free!");
  ExpectAllInPlace();
  EXPECT_FALSE(IsSeen(before));
  EXPECT_TRUE(IsSeen(after));
}

}  // namespace
}  // namespace omnira
