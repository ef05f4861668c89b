/*
 * Checks how the world is divided into pages, which page is in view and where the camera comes to
 * rest. Boxes get pages to the right of the island, and after the first reset the idol has one to
 * its left, which moves the island from index 0 to 1. Finished boxes, swipes, the home button and
 * a cast all change the viewed page. The camera needs time to follow, so positions are read after
 * a wait.
 */
#include "Shortcuts.h"
#include "cast/catch/CatchFixture.h"
#include "cast/launch/CastButton.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/Camera.h"
#include "focus/pages/WorldPageManager.h"
#include "prestige/achievements/CheevoGui.h"
#include "shell/input/qzInputModule.h"

namespace omnira {

using Contents = std::vector<std::vector<int>>;

class WorldPagesTest : public CatchFixture {
 protected:
  static WorldPageManager& Pages() { return *WorldPageManager::Get(); }
  static int Viewed() { return Pages().currentlyviewingpage; }
  // The boxes of each page.
  static Contents Boxes() {
    Contents contents;
    for (const WorldPage& page : Pages().LivePages) {
      contents.emplace_back();
      for (const auto& box : page.Contents) contents.back().push_back(box->XIndex);
    }
    return contents;
  }
  void ShowBoxes(std::size_t count) { Show(std::vector<HintedPullable>(count, {"HomeBox", {"Spoon"}})); }
  static void Finish(std::initializer_list<int> boxes) {
    for (const int box : boxes) Box(box).Finish(false);
  }
  // Where the camera comes to rest.
  Vec3 View() {
    // Some tests call this only for the wait, to let the camera settle before they go on.
    Seconds(0.5);
    return Camera::Get()->Object().LocalPosition();
  }
};

TEST_F(WorldPagesTest, FollowTheBoxesThatAreLeft) {
  Open("before-reset");
  EXPECT_EQ(Boxes(), (Contents{{}}));
  // From here on the idol's page is laid out too, so the boxes start at index 2.
  Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 1);

  ShowBoxes(7);
  // Box 1 stands on two pages, as the last on index 2 and again on index 3.
  EXPECT_EQ(Boxes(), (Contents{{}, {}, {0, 1}, {2, 3, 1}, {5, 6, 4}}));
  EXPECT_EQ(Viewed(), 4);
  EXPECT_EQ(View(), Vec3(Box(5).Object().Position().X, 1.4f, -10));
  // Box 6 is still open, so the view stays. It moves one page back only when the viewed page has
  // nothing left.
  Finish({4, 5});
  EXPECT_EQ(Viewed(), 4);
  Finish({6});
  EXPECT_EQ(Viewed(), 3);
  Finish({3, 1});
  EXPECT_EQ(Viewed(), 3);
  Finish({2});
  EXPECT_EQ(Viewed(), 2);
  Finish({0});
  // The pages of the boxes are gone once they are empty, and the view ends on the island.
  EXPECT_EQ(Boxes(), (Contents{{}, {}}));
  EXPECT_EQ(Viewed(), 1);
  EXPECT_EQ(View(), Vec3(0, 1.8f, -10));
  EXPECT_EQ(State(), GameState::ViewingHome);
}

TEST_F(WorldPagesTest, TheHomeButtonLeadsBackToTheIsland) {
  const Vec3 island(0, 1.8f, -10);
  Open("late-game");
  EXPECT_FALSE(IsThere("HomeButton"));
  Pages().SeekToIdol();
  Player.Tap("HomeButton");
  EXPECT_EQ(View(), island);
  EXPECT_FALSE(IsThere("HomeButton"));

  ShowBoxes(3);
  Player.Tap("HomeButton");
  EXPECT_EQ(View(), island);
  // On the island, with boxes still waiting, the button leads to them.
  Player.Tap("TheCastButton");
  EXPECT_EQ(Viewed(), 2) << "with the boxes that wait";
  EXPECT_TRUE(IsThere("HomeButton"));
}

TEST_F(WorldPagesTest, ASwipeGoesToTheNextOnlyWhenItIsLongEnough) {
  Open("cast-ten");
  ShowBoxes(5);
  const struct {
    int From;
    float Swipe;
    int To;
  } cases[] = {{2, 0.5f, 2}, {2, 0.6f, 1}, {1, -0.5f, 1}, {1, -0.6f, 2}, {2, -1, 2}, {0, 1, 0}};
  for (const auto& [from, swipe, to] : cases) {
    Pages().currentlyviewingpage = from;
    const Vec3 start = Pages().ViewedPage().pos;
    Pages().DragsOccuring(swipe);
    const float dragged = Camera::Get()->Object().LocalPosition().X - start.X;
    // The camera moves against the finger, so the product of the two is negative.
    EXPECT_LT(dragged * swipe, 0) << from << ' ' << swipe;
    Pages().CompleteDrag(swipe);
    EXPECT_EQ(Viewed(), to) << from << ' ' << swipe;
    EXPECT_EQ(View(), Pages().LivePages[to].pos);
  }
}

TEST_F(WorldPagesTest, ACastBringsThePlayerBackToTheIsland) {
  Open("before-reset");
  Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 1);
  // The counter was changed after the pages were laid out, so they are laid out again to include
  // the idol's.
  Pages().Repage({});
  Pages().SeekToIdol();
  View();
  Player.Press("TheCastButton");
  Player.Release();
  EXPECT_EQ(Viewed(), 1);
  EXPECT_NEAR(View().X, 0, 0.1);
}

TEST_F(WorldPagesTest, TheCastButtonWaitsAwayFromTheBoxesWhileTheyAreOpened) {
  Open("second-run");
  ShowBoxes(2);
  const auto isShown = [this] {
    Seconds(0.2);
    return CastButton::Get()->AllGroup->Alpha() == 1;
  };
  // The view starts at the boxes on page 2. These swipes lead to pages 1, 0 and 1, and the one
  // after the loop returns to the boxes, where the button is hidden.
  for (const float swipe : {0.6f, 0.6f, -0.6f}) {
    Pages().CompleteDrag(swipe);
    EXPECT_TRUE(isShown()) << Viewed();
  }
  Pages().CompleteDrag(-0.6f);
  EXPECT_FALSE(isShown());
}

TEST_F(WorldPagesTest, ASwipeThatIsCutShortLeavesThePageAsItWas) {
  Open("second-run");
  PressBlock block;
  // Four ways to cut a swipe short: a block on presses, leaving the game, losing the pointer, and
  // a screen that opens.
  const std::function<void()> interruptions[] = {[&block] { block = qzInputModule::Get()->BlockPresses(); },
                                                 [this] { StayAway(5); }, Input::ReleaseAll,
                                                 [] { CheevoGui::Get()->ShowYourselfYouCoward(); }};
  for (int number = 0; const auto& interrupt : interruptions) {
    const Vec2 window = Input::WindowSize();
    Input::MovePointer({window.X * 0.2f, window.Y * 0.25f});
    Input::PressPointer();
    for (const float x : {0.2f, 0.3f, 0.9f}) {
      Input::MovePointer({window.X * x, window.Y * 0.25f});
      Frames(2);
    }
    // Makes sure that the drag was under way before it is interrupted.
    ASSERT_LT(Camera::Get()->Object().LocalPosition().X, -0.5f);
    interrupt();
    Frames(2);
    Player.Release();
    // The finger is lifted only after the interruption. That late release must not complete the
    // swipe, although it went far enough to turn the page.
    EXPECT_EQ(View(), Vec3(0, 1.8f, -10)) << number++;
    // Letting go of the block allows the next round to press again.
    block = nullptr;
    Pages().Repage({});
    View();
  }
}

TEST_F(WorldPagesTest, ABoxWithManyItemsGetsMoreRoom) {
  Open("cast-ten");
  Show({{"HomeBox", std::vector<std::string>(8, "Spoon")}, {"HomeBox", {"Spoon"}}});
  Break(Box(0));
  // Eight items need more space than the usual view gives, so the camera moves up and shows a
  // larger area.
  EXPECT_GT(View().Y, 2);
  EXPECT_GT(Camera::Get()->Size(), 8);
  CollectAll(Box(0));
  Box(1).Finish(false);
  View();
  // The usual size has to come back once the boxes are done.
  EXPECT_EQ(Camera::Get()->Size(), Helpers::HomeOrthoSize);
}

}  // namespace omnira
