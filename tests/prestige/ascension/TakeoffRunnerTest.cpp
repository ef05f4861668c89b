/*
 * Plays the takeoff scene through simulated pointer input and reads the outcome from the runner's
 * dragSpinner flag and the current scene's name. The flag is true while a task waits for its drag,
 * so a test waits for it before dragging and expects it false after a good drop. Both ways out
 * lead to MainScene, but only the flight that is played through leaves a FromTakeoffToken there.
 */
#include "GameFixture.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "prestige/ascension/TakeoffRunner.h"

namespace omnira {
namespace {

class TakeoffRunnerTest : public GameFixture {
 protected:
  TakeoffRunnerTest() {
    LeaveEmpty("MainScene");
    Scenes::Load("TakeoffScene");
    Frames(1);
  }

  static Rectangle& Handle() { return *SceneObject::FindByName("TakeoffDragger")->Find<Rectangle>(); }
  static Vec2 Goal() {
    return SceneObject::FindByName("TakeoffHolder")->Find<Rectangle>()->AnchoredPosition();
  }
  void WaitForTask() {
    Player.WaitUntil([] { return TakeoffRunner::Get()->dragSpinner; }, "a task");
  }
  // In units of the cabin, whatever the window.
  void DragBy(Vec2 way) {
    Player.Press("TakeoffDragger");
    const Canvas& cabin = *Canvas::Above(Handle().Object());
    // The pointer moves in pixels, so canvas units are divided by the units each pixel covers: at
    // 2 units per pixel, a way of 150 becomes 75 pixels.
    Input::MovePointer(Input::Pointer() + way * (1 / cabin.UnitsPerPixel()));
    Frames(1);
    Player.Release();
  }
};

TEST_F(TakeoffRunnerTest, FiveTasksLeadToTheIsland) {
  const char* const texts[] = {
      "This is the final boarding call for flight QZ016 to Omnira Island",
      "Please explore everything the island has to offer", "Build a nice home and fill it with Pets",
      "Get Rich!", "Most Importantly, Enjoy your stay.\n\n            --The Omnira Island Tourist Board"};
  for (const char* text : texts) {
    WaitForTask();
    const Label& label = *SceneObject::FindByName("TakeoffText")->Find<Label>();
    EXPECT_EQ(label.Text(), text);
    // A task opens for dragging only once its text is fully written out.
    EXPECT_EQ(label.VisibleCharacters(), label.Block.CharacterCount());
    Player.Drag("TakeoffDragger", "TakeoffHolder");
    Seconds(0.3);
    EXPECT_FALSE(TakeoffRunner::Get()->dragSpinner);
  }
  // With the 0.3 seconds above, the scene changes between about 4.1 and 4.6 seconds after the last
  // drop.
  Seconds(3.8);
  EXPECT_EQ(Scenes::CurrentName(), "TakeoffScene");
  Seconds(0.5);
  EXPECT_EQ(Scenes::CurrentName(), "MainScene");
  EXPECT_TRUE(SceneObject::FindByName("FromTakeoffToken"));
}

TEST_F(TakeoffRunnerTest, OnlyADropNearTheGoalCounts) {
  for (const Vec2 window : {Vec2{750, 1334}, Vec2{1500, 2668}, Vec2{1600, 900}}) {
    Input::ResizeWindow(window);
    WaitForTask();
    const Vec2 home = Handle().AnchoredPosition(), way = Goal() - home;
    // A drop 150.5 units off is refused and the handle slides home; one 149 off counts and snaps
    // to the goal.
    DragBy(way + Vec2{150.5f, 0});
    EXPECT_TRUE(TakeoffRunner::Get()->dragSpinner);
    Seconds(0.2);
    EXPECT_EQ(Handle().AnchoredPosition(), home);
    DragBy(way + Vec2{149, 0});
    Seconds(0.25);
    EXPECT_FALSE(TakeoffRunner::Get()->dragSpinner);
    EXPECT_EQ(Handle().AnchoredPosition(), Goal());
  }
}

TEST_F(TakeoffRunnerTest, TheEleventhPressInTheCornerSkipsTheFlight) {
  for (int press = 0; press < 10; ++press) Player.Tap("DebugSkipper");
  Frames(5);
  EXPECT_EQ(Scenes::CurrentName(), "TakeoffScene");
  Player.Tap("DebugSkipper");
  Frames(1);
  EXPECT_EQ(Scenes::CurrentName(), "MainScene");
  EXPECT_FALSE(SceneObject::FindByName("FromTakeoffToken"));
}

}  // namespace
}  // namespace omnira
