/*
 * Checks what happens when the game starts, restarts or loads its main scene again: in which order
 * saved things are taken up, which screens greet the player and what survives the change. Most
 * tests open a prepared save, alter Data() or the stored files, and then use Reopen or
 * Scenes::Load to run the start once more. The last test is about saving itself, which has to wait
 * while a lesson blocks the input.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/launch/CastButton.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/store/KeyFiles.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/records/PetStatus.h"
#include "session/clock/AwayGui.h"
#include "session/clock/TimedEventController.h"
#include "session/input/InputManager.h"
#include "session/start/GameCoordinator.h"
#include "shell/ads/AdManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class StartUpTest : public GameFixture {
 protected:
  static TimedEventController& Clock() { return *TimedEventController::Get(); }
};

TEST_F(StartUpTest, BonusesCountInTheFirstCatchUp) {
  Open("late-game");
  // The plain limit of 3 hours goes in and comes out with the bonuses of this save.
  const int hours = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::MaxAwayTime, 3);
  ASSERT_GT(hours, 3) << "some card of a late game lets more time count";
  // A thousand hours are far above any limit here, so the time counted is the limit itself. If the
  // catch-up ran before the bonuses were in place, it would be 3 hours.
  Reopen(1000 * 3600);
  EXPECT_DOUBLE_EQ(Clock().LastAwaySummary->AwayTime, hours * 3600);
}

TEST_F(StartUpTest, ACatchThatWaitsIsOpenedFirst) {
  Open("cast-ten");
  // A catch with something in it leads straight to its boxes and is kept. Once emptied it is
  // dropped, and the player starts at home.
  Data().nPendingCatch.emplace().HintedPullables = {
      std::make_shared<HintedPullable>(HintedPullable{.PT = "HomeBox", .items = {"Spoon"}})};
  Reopen();
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::OpeningBooty);
  EXPECT_TRUE(Data().nPendingCatch);

  Data().nPendingCatch->HintedPullables.clear();
  Reopen();
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
  EXPECT_FALSE(Data().nPendingCatch);
}

TEST_F(StartUpTest, WhoseSaveIsDamagedIsTold) {
  // The text breaks off in the middle, so it can't be parsed. The damaged file is kept under
  // another name, and the player is told once, not again at the next start.
  KeyFiles::Store("save/old.sav", "{\"LifetimeCasts\":");
  ExpectError("Unable to load save old.sav");
  ExpectError("the text ends early");
  Open();
  Seconds(0.5);
  EXPECT_TRUE(MessageBox::Get()->Object().Active());
  EXPECT_TRUE(KeyFiles::Exists("save/old.sav.damaged"));
  Player.Tap("MessageBox/AffirmButton");
  Player.Tap("ContinueButton");  // of the welcome, which waited
  Reopen();
  Seconds(0.5);
  EXPECT_FALSE(MessageBox::Get()->Object().Active());
}

TEST_F(StartUpTest, WhatWaitsForThePlayerComesOneAfterTheOther) {
  Open("late-game");
  // Three things are made to wait at once: an egg to hatch, a save that can't be read and, through
  // the hour in Reopen, a welcome.
  EggHatchAnimator::RollForNextStart(Item("Sky Egg"));
  KeyFiles::Store("save/old.sav", "{\"LifetimeCasts\":");
  ExpectError("Unable to load save old.sav");
  ExpectError("the text ends early");
  Reopen(3600);
  for (const auto& [screen, wayOut] : {std::pair{"MessageBox", "MessageBox/AffirmButton"},
                                       {"AwayGui", "JustClaimButton"},
                                       {"EggHatchAnimator", "EggButton"}}) {
    Seconds(0.5);
    const auto& screens = qzCanvasManager::Get()->CanvasStack;
    // One screen at a time: the next opens only after the one before was left by its own button.
    ASSERT_EQ(screens.size(), 1u) << screen;
    EXPECT_EQ(screens.back()->Object().Name, screen);
    Player.Tap(wayOut);
  }
}

TEST_F(StartUpTest, TheNextSceneKeepsPlayerAndAds) {
  Open("cast-ten");
  const Ref<AdManager> ads = AdManager::Get();
  const Ref<ThePlayer> player = ThePlayer::Get();
  const Ref<TimedEventController> clock = TimedEventController::Get();
  Data().BankedGold = 77;
  // Saved before the load, so that the gold is still right if the data is read again.
  player->ForceFlush(true);
  Scenes::Load("MainScene");
  Frames(2);
  EXPECT_EQ(AdManager::Get(), ads);
  EXPECT_EQ(ThePlayer::Get(), player);
  // The clock belongs to the old scene and is gone with it, unlike the player and the ads. These
  // must also exist only once, although the scene is loaded a second time.
  EXPECT_FALSE(clock);
  EXPECT_EQ(Scenes::AllComponents<ThePlayer>().size(), 1u);
  EXPECT_EQ(Scenes::AllComponents<AdManager>().size(), 1u);
  EXPECT_EQ(Data().BankedGold, 77);
}

TEST_F(StartUpTest, AfterAnOmniraResetNobodyIsWelcomedBack) {
  const auto isWelcomed = [] { return AwayGui::Get()->Object().Active(); };
  Open("late-game");
  // Together with the buff below this makes sure that the absence earns something.
  for (auto& [name, pet] : Data().PetStatuses) pet->CachedPrimaryTotalGenRate = 1;
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Remote work",
                                          .ExpiryType = BuffExpiryType::IndefiniteSpecial,
                                          .FilterTag = "GenericWFHCoefficentFlat",
                                          .FilterValue = 5000});
  // The save fixes the moment from which the absence counts. The clock is put forward only after
  // the load is asked for, so the new scene finds an hour to catch up.
  ThePlayer::Get()->ForceFlush(true);
  SceneObject::Create("FromOmniraToken").KeepAcrossLoads();
  Scenes::Load("MainScene");
  WallClock::Fix(WallClock::Now() + 3600);
  std::vector<bool> isThere;
  // Runs at the end of each frame and notes whether the token is still there: yes after the first,
  // no after the second.
  Loop().Late.push_back([&] { isThere.push_back(SceneObject::FindByName("FromOmniraToken")); });
  Frames(2);
  EXPECT_EQ(isThere, (std::vector{true, false})) << "the arrival looks for it in the first frame";
  // There was gold to tell of, so the silence is due to the token and not to an empty summary. The
  // ordinary absence below is welcomed again.
  EXPECT_GT(Clock().LastAwaySummary->TotalGoldGenerated, 0);
  EXPECT_FALSE(isWelcomed());
  StayAway(3600);
  EXPECT_TRUE(FramesUntil(isWelcomed, 60)) << "once the parade is over";
}

TEST_F(StartUpTest, ANewPlayerIsLedToTheFirstCast) {
  Open();
  Seconds(0.2);
  const CanvasGroup& button = *CastButton::Get()->AllGroup;
  // The button stays invisible until both texts are read. Then the demonstration runs, and the
  // event for the start of a stretch ends it.
  EXPECT_EQ(button.Alpha(), 0);
  Player.Tap("ContinueButton");
  Player.Tap("ContinueButton");
  Seconds(0.5);
  EXPECT_EQ(button.Alpha(), 1);
  EXPECT_TRUE(TutorialAreaHighligher::Get()->demo);
  EventPublisher::Get()->FireStringEvent("PrestretchBegin");
  EXPECT_FALSE(TutorialAreaHighligher::Get()->demo);
}

TEST_F(StartUpTest, FirstCastsAreSavedWhenTheyAreReleasedAndBetweenLessons) {
  Open();
  // The time of the last save is cleared first, so any value in it afterwards shows that a save
  // took place.
  const auto isSaved = [&](int casts, auto save) {
    Data().LifetimeCasts = casts;
    Data().LastSaveTime = {};
    save();
    return Data().LastSaveTime != DateTime();
  };
  const auto release = [] { GameCoordinator::Get()->MaybeSaveAtomicTutorial(); };
  const auto ask = [] { ThePlayer::Get()->ForceFlush(true); };
  // The release saves up to the ninth cast and no longer at the tenth.
  EXPECT_TRUE(isSaved(9, release));
  EXPECT_FALSE(isSaved(10, release));
  EXPECT_TRUE(isSaved(9, ask));
  EXPECT_FALSE(isSaved(0, ask)) << "there is nothing yet, and it would win over a game that is copied here";

  // While the block is held, a request to save is put off, and frames don't carry it out either.
  // The first frame after the block is gone does so, and the last check shows that the request is
  // then used up.
  PressBlock lesson = qzInputModule::Get()->BlockPresses();
  EXPECT_FALSE(isSaved(9, ask));
  EXPECT_FALSE(isSaved(9, [this] { Frames(1); }));
  lesson = nullptr;
  EXPECT_TRUE(isSaved(9, [this] { Frames(1); })) << "the request has waited";
  EXPECT_FALSE(isSaved(9, [this] { Frames(1); }));
}

}  // namespace omnira
