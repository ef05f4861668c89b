/*
 * Checks the window that greets a returning player: when it opens, what its texts say and which
 * buttons close it. Some tests fill LastAwaySummary by hand through ComeHome, others let StayAway
 * or Reopen produce the absence. The pauses between steps matter, because the texts count up while
 * the window is open, and other screens or a cast can hold it back.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "engine/scene/Scenes.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "prestige/achievements/CheevoGui.h"
#include "scenes/MainScene.h"
#include "session/clock/AwayGui.h"
#include "session/clock/TimedEventController.h"
#include "session/start/Initialiser.h"
#include "shell/input/qzInputModule.h"

namespace omnira {

class AwayGuiTest : public GameFixture {
 protected:
  static constexpr double Hour = 3600;

  AwayGuiTest() { Open("before-reset"); }

  // Two pets were there all the time, and one came twice.
  static void ComeHome(int resets) {
    // The number of resets decides what comes: with 0 no window, with 1 a DismissButton, with 2 an
    // AdClaimButton in its place.
    Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", resets);
    const auto pet = [](const char* name) { return &Database::Get()->GetPetByName(name); };
    TimedEventController::Get()->LastAwaySummary =
        AwaySummary{.AwayTime = Hour,
                    .SummaryCheckpoints = {{0, 0, {pet("Egghog"), pet("Bluesky")}},
                                           {Hour / 2, 200, {pet("Cattenball")}},
                                           {Hour, 500, {pet("Cattenball")}}},
                    .TotalGoldGenerated = 500};
    AwayGui::Get()->ShowAwayInfo();
  }
  // Asks the canvas manager and not the window, so tests that have another screen open use
  // AwayGui::IsShown instead.
  static bool IsShown() { return qzCanvasManager::Get()->IsLive(); }
};

TEST_F(AwayGuiTest, TellsWhatHappened) {
  ComeHome(1);
  Seconds(0.32);
  EXPECT_TRUE(Says("AwayText", ">1</color></font> visiting pet generated"));
  EXPECT_TRUE(Says("AwayTimeText", "00:00"));
  Seconds(2);
  // The checkpoints name 2 + 1 + 1 arrivals, but the second Cattenball isn't counted, so the text
  // ends at 3.
  EXPECT_TRUE(Says("AwayText", ">3</color></font> visiting pets generated\n<style=Gold>500<"));
  EXPECT_TRUE(Says("AwayTimeText", "earned for")) << "no more than the first hours count";
  EXPECT_TRUE(Says("AwayTimeText", "01:00"));
  Player.Strike(Key::Escape);
  EXPECT_FALSE(IsShown());
}

TEST_F(AwayGuiTest, OffersAnAdFromTheSecondReset) {
  ComeHome(1);
  EXPECT_TRUE(IsThere("DismissButton"));
  EXPECT_FALSE(IsThere("AdClaimButton"));
  Seconds(0.5);
  Player.Tap("DismissButton");
  Seconds(0.5);

  ComeHome(2);
  EXPECT_FALSE(IsThere("DismissButton"));
  Seconds(0.5);
  Player.Strike(Key::Escape);
  EXPECT_TRUE(IsShown()) << "it is the player who chooses";
  Player.Tap("AdClaimButton");
  Player.Tap("AdCard/Collect");
  Seconds(0.5);
  EXPECT_FALSE(IsShown());
}

TEST_F(AwayGuiTest, ComesOnceAfterAShowAndTheScreenThatItEndsWith) {
  Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 2);
  // Holding the PressBlock stands for a running show, and setting it to nullptr lets go. The
  // achievements screen is opened before that, so there is no gap between the two.
  PressBlock show = qzInputModule::Get()->BlockPresses();
  StayAway(5 * Hour);
  StayAway(5 * Hour);
  CheevoGui::Get()->ShowYourselfYouCoward();
  show = nullptr;
  Seconds(1);
  EXPECT_FALSE(AwayGui::IsShown());
  Player.Strike(Key::Escape);
  Seconds(1);
  EXPECT_TRUE(AwayGui::IsShown());
  Player.Tap("JustClaimButton");
  Seconds(1);
  EXPECT_FALSE(IsShown());
}

TEST_F(AwayGuiTest, WaitsForTheHookAndAddsUpWithWhatComesMeanwhile) {
  Open("late-game");
  Caster caster(Loop());
  Player.Press("CastButton");
  caster.WaitForMark();
  Player.Release();
  Frames(3);
  // The cast is still under way, so the window has to wait. The three absences make 3600 + 3600 +
  // 20 = 7220 seconds, told as 02:00.
  StayAway(Hour);
  ASSERT_FALSE(AwayGui::IsShown());
  StayAway(Hour);
  StayAway(20);
  ASSERT_TRUE(FramesUntil([] { return AwayGui::IsShown(); }, 60));
  Seconds(3);
  EXPECT_TRUE(Says("AwayTimeText", "02:00"));
  Player.Tap("JustClaimButton");
  Seconds(1);
  EXPECT_FALSE(AwayGui::IsShown());
}

TEST_F(AwayGuiTest, SeveralTimesAwayMayAddUpToMoreThanADay) {
  Open("late-game");
  // Stands for 24 hours and 5 pets not yet told. One more hour makes 25:00, so the hours must not
  // start again at 0 after a day.
  AwayGui::Get()->OfferAgain(24 * Hour, 5);
  StayAway(Hour);
  Seconds(5);
  EXPECT_TRUE(Says("AwayText", ">5<")) << "which is known from the beginning";
  Seconds(15);
  EXPECT_TRUE(Says("AwayTimeText", "25:00"));
}

TEST_F(AwayGuiTest, WaitsForTheScreensThatAreOpenAndOutlivesTheGame) {
  Open("late-game");
  CheevoGui::Get()->ShowYourselfYouCoward();
  StayAway(Hour);
  Seconds(1);
  ASSERT_FALSE(AwayGui::IsShown());
  const double gold = TimedEventController::Get()->LastAwaySummary->TotalGoldGenerated;
  Reopen(10);
  ASSERT_TRUE(AwayGui::IsShown());
  EXPECT_GE(TimedEventController::Get()->LastAwaySummary->TotalGoldGenerated, gold);
  Seconds(0.5);
  Player.Tap("JustClaimButton");
  Reopen(10);
  EXPECT_FALSE(AwayGui::IsShown()) << "it is told once";
}

TEST_F(AwayGuiTest, WaitsForTheRewardOfAnAdThatWasWatched) {
  ComeHome(2);
  Seconds(0.5);
  Player.Tap("AdClaimButton");
  Player.Tap("AdCard/Collect");
  // Claims before the reward has been paid. The gold is read right after the tap, so the 500 has
  // to arrive in the half second that follows.
  Player.Tap(*SceneObject::FindByName("JustClaimButton"));
  const double gold = Data().BankedGold;
  Seconds(0.5);
  EXPECT_FALSE(IsShown());
  EXPECT_GE(Data().BankedGold, gold + 500);
}

TEST_F(AwayGuiTest, WhoLeavesTheGameBeforeChoosingIsAskedAgain) {
  ComeHome(2);
  Reopen();
  ASSERT_TRUE(IsThere("AdClaimButton"));
  Seconds(2);
  EXPECT_TRUE(Says("AwayText", ">500<"));
  Player.Tap("JustClaimButton");
  Reopen();
  EXPECT_FALSE(IsShown());
}

TEST_F(AwayGuiTest, WaitsForTheFirstReset) {
  ComeHome(0);
  EXPECT_FALSE(IsShown());
}

TEST_F(AwayGuiTest, IsThereWhenTheGameStarts) {
  Loop().Quit();
  StartAgain();
  // ComeHome runs right after StartUp in the scene's own start, and not as a later call from the
  // test.
  Scenes::Register("MainScene", BuildMainScene, [] {
    Initialiser::Get()->StartUp();
    ComeHome(1);
  });
  Open();
  Seconds(3);
  EXPECT_TRUE(Says("AwayTimeText", "01:00"));
}

}  // namespace omnira
