/*
 * Drives the tutorial window as a player would: a message is shown, time passes, the continue
 * button is tapped, and then the text, the viewed marks, the input lock and the window's state are
 * checked. Page callbacks append letters to one shared string, which makes their order visible.
 * The last two tests cover the praise after an early shot and the ring that follows an object in
 * the world.
 */
#include "GameFixture.h"
#include "engine/scene/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Camera.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "session/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Bossman.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

class TutorialWindowTest : public GameFixture {
 protected:
  TutorialWindowTest() { Open("cast-ten"); }

  static TutorialUI& Window() { return *TutorialUI::Get(); }
  static std::string Text() { return SceneObject::FindByName("MessageText")->Find<Label>()->Text(); }
  static bool IsOpen() { return qzCanvasManager::Get()->IsLive(); }
  static bool IsViewed(std::string_view id) { return ThePlayer::Get()->HasViewedTutorial(id); }
  static const Ref<SceneObject>& Lock() { return qzInputModule::Get()->TutorialExclusiveButton; }

  // The window is passed as the callback's first member, and the text is captured by copy because
  // the parameter is gone when the page runs it.
  Callback<> Note(std::string what) {
    return {&Window(), [this, what] { Noted += what; }};
  }
  TutorialBase TwoPages() {
    return {"Two", {{"First", Note("a"), Note("b"), "IslandIcon"}, {"Second", Note("c"), Note("d")}}};
  }

  std::string Noted;
};

TEST_F(TutorialWindowTest, LeadsThroughItsPagesWhileTheGameStandsStill) {
  // With the pace at zero the window still has to open, turn its page and fade out.
  Time::SetPace(0);
  Window().ShowFreshMessage(TwoPages(), true);
  EXPECT_EQ(Text(), "First");
  EXPECT_TRUE(Window().HelperImage->Object().Active());
  EXPECT_EQ(Noted, "a");
  Seconds(0.6);
  Player.Tap("ContinueButton");
  EXPECT_EQ(Text(), "Second");
  EXPECT_FALSE(Window().HelperImage->Object().Active());
  // One tap ends the first page and begins the second, so "b" must come before "c"; "d" follows
  // only when the last page is left.
  EXPECT_EQ(Noted, "abc");
  EXPECT_FALSE(IsViewed("Two"));
  Player.Tap("ContinueButton");
  EXPECT_EQ(Noted, "abcd");
  EXPECT_TRUE(IsViewed("Two"));
  EXPECT_FALSE(IsOpen());
  EXPECT_FALSE(Lock());
  Seconds(0.2);
  EXPECT_FALSE(Window().Object().Active());
}

TEST_F(TutorialWindowTest, WhatWasReadIsNotToldAgainAfterACrash) {
  Window().ShowFreshMessage(TwoPages(), true);
  for (int page = 0; page < 2; ++page) {
    Seconds(0.6);
    Player.Tap("ContinueButton");
  }
  Frames(1);
  // The mark has to be in the finished save before the restart, since the new session opens
  // without naming a save.
  SaveGameManager::Get()->FinishSaving();
  StartAgain();
  Open();
  EXPECT_TRUE(IsViewed("Two"));
}

TEST_F(TutorialWindowTest, LeavingTheLastPageMayMoveTheLockOn) {
  SceneObject& next = SceneObject::Create("Next");
  // This runs while the last page closes, so the window's release of its own lock must not wipe
  // out the one set here.
  const Callback<> lock{&next, [&] { qzInputModule::Get()->SetTutorialExclusive(next, true, true); }};
  Window().ShowFreshMessage({"Lock", {{.MessageText = "Here", .OnDisappearAction = lock}}}, true);
  Seconds(0.6);
  Player.Tap("ContinueButton");
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(Lock(), &next);
}

TEST_F(TutorialWindowTest, AFurtherMessageTakesItsPlace) {
  const Callback<> showTwo{&Window(), [&] { Window().ShowFreshMessage(TwoPages(), true); }};
  Window().ShowFreshMessage({"Lost", {{.MessageText = "Lost"}}}, true);
  // "Lost" is replaced before anyone taps, so it never counts as viewed. Leaving "One" opens "Two"
  // from within the closing step, and the window must stay open for it.
  Window().ShowFreshMessage({"One", {{.MessageText = "One", .OnDisappearAction = showTwo}}}, true);
  Seconds(0.6);
  Player.Tap("ContinueButton");
  EXPECT_EQ(Text(), "First");
  EXPECT_TRUE(IsViewed("One")) << "read to its end";
  for (int page = 0; page < 2; ++page) {
    Seconds(0.6);
    Player.Tap("ContinueButton");
  }
  EXPECT_FALSE(IsOpen()) << "it was put on the stack once";
  EXPECT_TRUE(IsViewed("Two"));
  EXPECT_FALSE(IsViewed("Lost"));

  Window().ShowFreshMessage({"Soon", {{.MessageText = "Soon"}}}, true);
  // The earlier window is gone 0.2 seconds after its last tap; waiting 0.3 here shows that the old
  // fade does not switch off the new message.
  Seconds(0.3);
  EXPECT_TRUE(Window().Object().Active()) << "although the last one was still fading";
}

TEST_F(TutorialWindowTest, ANewMessageBringsItOutFromUnderAnotherScreen) {
  Window().ShowFreshMessage({"Covered", {{.MessageText = "Covered"}}}, false);
  Seconds(0.6);
  qzCanvasManager::Get()->ManageCanvas(*SimpleShop::Get(), true);
  Seconds(0.3);
  // Proves that the shop has really pushed the window back, without which the checks below would
  // show nothing.
  ASSERT_LT(Window().Object().LocalScale().X, 1);

  Window().ShowFreshMessage(TwoPages(), true);
  Seconds(0.6);
  EXPECT_FLOAT_EQ(Window().Object().LocalScale().X, 1);
  EXPECT_FLOAT_EQ(Window().Object().Find<CanvasGroup>()->Alpha(), 1);
  Player.Tap("TutorialUI/ContinueButton");
  EXPECT_EQ(Text(), "Second");
}

TEST_F(TutorialWindowTest, NobodyCastsWhileThePraiseForTheFirstShotIsOnItsWay) {
  Data().LifetimeCasts = 2;
  Data().TutorialsViewed = {};
  ThirdTutorialScheduler::Get()->MaybePraiseFirstShot();
  Seconds(1);
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  Seconds(1.2);
  EXPECT_EQ(Text(), "Great shot!");
  Player.Tap("ContinueButton");
  EXPECT_EQ(Text(), "Try a launch by yourself");
}

TEST_F(TutorialWindowTest, TheRingStaysOnWhatItShows) {
  SceneObject& pet = SceneObject::Create("Pet");
  pet.SetLocalPosition({1, 2});
  auto& ring = *TutorialAreaHighligher::Get();
  ring.HighlightTap();
  ring.TrackTargetAndDisableUIClicks(pet);
  Frames(2);
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  const Vec2 onWindow = Camera::Get()->ToWindow(pet.Position());
  const auto& canvas = Bossman::Get()->MainCanvas();
  // The pet lives in the world and the ring on a canvas, so both positions are turned into window
  // coordinates before they are compared.
  EXPECT_NEAR((canvas.ToWindow(ring.Object().Position()) - onWindow).Length(), 0, 0.1f);

  const SceneObject& image = *SceneObject::FindByName("HighlighterImage");
  Seconds(1);
  EXPECT_NEAR(image.LocalScale().X, 40, 1);
  ring.GracefulStop();
  EXPECT_FALSE(ring.demo);
  Seconds(0.2);
  EXPECT_FALSE(image.Active());
}

}  // namespace
}  // namespace omnira
