/*
 * Plays a new player's first casts with a finger and checks what the lessons do meanwhile. The
 * tests wait frame by frame until the time stops or something is pointed at, act, and then look at
 * the game state. The constructor opens the saved state and taps through two pages, so each test
 * starts behind them.
 */
#include "FingerPlayer.h"
#include "GameFixture.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/FourthReeler.h"
#include "columns/loot/ActiveLootItem.h"
#include "engine/scene/Time.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/records/Lessons.h"
#include "shell/input/PlayerActivity.h"
#include "shell/screens/qzCanvasManager.h"

namespace omnira {

// A new player's lessons stop the time until the right moment is taken.
class FirstCastsTest : public GameFixture {
 protected:
  FirstCastsTest() {
    Open("new");
    for (int page = 0; page < 2; ++page) {
      Seconds(1);
      Player.Tap("ContinueButton");
    }
  }

  static FourthReeler& Cast() { return *FourthReeler::Get(); }
  static GameState State() { return PlayerActivity::CurrentState(); }
  // A scale just above zero counts as stopped too.
  static bool IsFrozen() { return Time::Scale() < 0.01f; }
};

TEST_F(FirstCastsTest, ShowWhenToLetGoAndWhenToPress) {
  Player.Press("TheCastButton");
  EXPECT_FALSE(TutorialAreaHighligher::Get()->demo);
  ASSERT_TRUE(FramesUntil(IsFrozen));
  EXPECT_TRUE(TutorialAreaHighligher::Get()->demo);
  // Five seconds of frames mustn't move the throw on; letting go does.
  Seconds(5);
  EXPECT_EQ(State(), GameState::FourthReelerPrestretch) << "it waits";
  Player.Release();
  EXPECT_EQ(State(), GameState::FourthReelerExpanding);

  ASSERT_TRUE(FramesUntil(IsFrozen));
  Player.Tap("ShopButton");
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive()) << "it couldn't be left while the time stands still";
  Player.Tap("TheCastButton");
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
  EXPECT_FALSE(IsFrozen());
  EXPECT_FALSE(TutorialAreaHighligher::Get()->demo);
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
}

TEST_F(FirstCastsTest, PointAtTheFirstBoxAndItsItems) {
  const auto isPointing = [] { return TutorialAreaHighligher::Get()->demo; };
  // Ends what may be pointed at already, so that the wait below is met by the box.
  TutorialAreaHighligher::Get()->GracefulStop();
  Data().LifetimeCasts = 1;
  CatchController::Get()->ShowCatch(CatchCalculator::Get()->GenerateCatch({}), {});
  ASSERT_TRUE(FramesUntil(isPointing));
  const auto box = CatchController::Get()->PullablesCaught.front();
  box->Tappable_OnTap();
  Frames(2);
  EXPECT_FALSE(isPointing()) << "it is being hit";
  ASSERT_TRUE(FramesUntil(isPointing));
  ASSERT_FALSE(box->Guts.empty());
  box->Guts.front()->Tappable_OnTap();
  Frames(2);
  EXPECT_FALSE(isPointing());
}

TEST_F(FirstCastsTest, TellWhenToPressUntilSomethingWasCaughtWithoutHelp) {
  const auto isPointing = [] { return TutorialAreaHighligher::Get()->demo; };
  // Looks the rating up anew at each call. While there is none, nothing counts as missed.
  const auto isMissed = [] {
    const Ref<ClinkNotification> rating = Scenes::FindComponent<ClinkNotification>();
    return rating && rating->ClinkText->Text() == "miss";
  };
  TutorialAreaHighligher::Get()->GracefulStop();
  Data().LifetimeCasts = 2;
  ThePlayer::Get()->SetTutorialViewed(Lessons::LTTwo);
  // Two rounds, since a cast that caught nothing mustn't end the help.
  for (int cast = 0; cast < 2; ++cast) {
    Player.Press("TheCastButton");
    Seconds(0.2);
    Player.Release();
    EXPECT_TRUE(isMissed()) << "too soon";
    Seconds(1);

    // Held for two seconds the throw goes out, where 0.2 seconds were rated a miss. This time the
    // pointing comes while the time runs on.
    Player.Press("TheCastButton");
    Seconds(2);
    Player.Release();
    ASSERT_TRUE(FramesUntil(isPointing));
    EXPECT_FALSE(IsFrozen());
    ASSERT_TRUE(FramesUntil([&] { return !isPointing(); }));
    EXPECT_FALSE(isMissed());
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 20));
    EXPECT_TRUE(isMissed()) << "nothing was caught";
    Seconds(1);
  }
}

TEST_F(FirstCastsTest, LeadIntoTheGame) {
  // The count goes up as soon as the button is let go, so 10 alone would stop in the middle of the
  // tenth cast. It must be home as well.
  FingerPlayer(Loop()).PlayUntil([] { return Data().LifetimeCasts == 10 && FingerPlayer::IsHome(); }, 12);
  EXPECT_GE(Data().CurrentAdvancementLevel, 2);
  EXPECT_GT(Data().LifetimeGoldEarned, 300);
  EXPECT_GT(ThePlayer::Get()->GetSimpleStat("ShopVisitsThisOmnira"), 0);
}

TEST_F(FirstCastsTest, AnEmptyOneDoesntCount) {
  Data().LifetimeCasts = 5;
  // Nothing is pressed during the flight, so the hook comes back empty. The count goes from 5 to 6
  // at the release and back to 5 at home.
  Player.Press("TheCastButton");
  Seconds(2);
  Player.Release();
  EXPECT_EQ(Data().LifetimeCasts, 6);
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 20));
  EXPECT_EQ(Data().LifetimeCasts, 5);
}

}  // namespace omnira
