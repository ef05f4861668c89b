/*
 * Plays the idol's page with a simulated finger, from its first appearance through the guided
 * introduction to paid blessings. Tests of the introduction open a save, wake the idol and then
 * either read the lessons step by step or let a helper do whatever is asked next. The others start
 * on the page at level 10. The input lock ties the lessons together: while it holds, at most one
 * object can be tapped, and a lesson that ends must release it.
 */
#include "ScreenChecks.h"
#include "cast/Caster.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "engine/world/Camera.h"
#include "events/tickets/GetTicketsGui.h"
#include "focus/IdolFixture.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/idol/IdolBlessingGui.h"
#include "focus/idol/IdolCooldownButton.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/Texts.h"
#include "missions/lessons/TutorialUI.h"
#include "session/input/InputManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "state/records/Counters.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

class IdolPageTest : public IdolFixture {
 protected:
  static FocusLeaguePageController& Page() { return *FocusLeaguePageController::Get(); }
  static const std::string& Countdown() {
    return Page().BlessingButton->Object().Find<IdolCooldownButton>()->BlessingText->Text();
  }

  // Availability is updated before the view moves, because the level has only just been set. The
  // wait lets the camera arrive.
  void GoToIdol() {
    OpenAtLevel(10);
    Page().UpdateAvailability();
    WorldPageManager::Get()->SeekToIdol();
    Seconds(0.5);
  }

  // Waits for a lesson to appear, then taps through the given number of pages. The pause before
  // each tap gives the page time to accept it.
  void Read(int pages) {
    Player.WaitUntil(TutorialUI::IsShown, "a lesson");
    for (; pages > 0; --pages) {
      Seconds(0.7);
      Player.Tap("ContinueButton");
    }
    Seconds(0.3);
  }

  static void Wake() {
    // The level is written straight into the data, so the manager is notified by hand with the
    // same number.
    Data().CurrentAdvancementLevel = 10;
    LeagueMechanicManager::Get()->NotifyIslandLevelUp(10);
  }

  // The lesson lets nothing else be tapped, so it must be in sight.
  void ExpectTheWayToTheForge() {
    Seconds(1.5);
    // The idol's page lies at x = -7, so this shows that the camera is there before the button is
    // tapped.
    EXPECT_NEAR(Camera::Get()->Object().LocalPosition().X, -7, 0.01);
    Player.Tap(Page().FocusesButton->Object());
    EXPECT_TRUE(FocusForgeGui::IsShown());
  }

  // Whatever the lesson asks for next, with the finger where that is seen. False if it asks for nothing.
  bool FollowLesson() {
    const auto tap = [this](const SceneObject& object) {
      Player.Tap(object);
      return true;
    };
    // The order matters: a lesson box comes before the gifts, the gifts before other screens, and
    // the object that the lock lets through is looked for only when no screen is open.
    if (TutorialUI::IsShown()) return tap(*SceneObject::FindByName("ContinueButton"));
    if (IdolBlessingGui::IsShown()) return tap(IdolBlessingGui::Get()->CloseOrProgressButton->Object());
    if (const auto& screens = qzCanvasManager::Get()->CanvasStack; !screens.empty()) {
      if (&screens.back()->Object() != &FocusForgeGui::Get()->Object()) {
        // Any screen on top other than the forge is simply left. The running number lets the way
        // of leaving vary from call to call.
        TryToLeave(Player, &screens.back()->Object(), turn_++);
        return true;
      }
      // The forge is open but locked, so there is nothing to do yet. This still counts as a step,
      // and the caller lets time pass.
      if (qzInputModule::Get()->IsLocked()) return true;
      // Goes round the first three inventory keys: turns 0, 1, 2 and 3 give keys 1, 2, 3 and 1.
      const int key = turn_++ % 3 + 1;
      if (const auto focus = FocusInventory::At(key)) {
        Player.MoveTo("Slot" + PlainText(key));
        Input::PressPointer();
        Frames(2);
        // An unidentified focus goes to the forge's dropwell if the anvil shows one. Otherwise it
        // is dragged to socket 101.
        Player.MoveTo(focus->IsIdentified || FocusForgeGui::Get()->Anvil->ShownDropwells().empty()
                          ? "Slot101"
                          : "ForgeOpDropwell");
        Player.Release();
      }
      // Leaving is tried after each drag, so the forge closes as soon as the lesson permits it.
      Player.Strike(Key::Escape);
      return true;
    }
    if (const auto wayOn = qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules) return tap(*wayOn);
    // A lock without an object to tap means that something is still playing, so the lesson goes
    // on. Only an unlocked game without screens ends it.
    return qzInputModule::Get()->IsLocked();
  }

  // Makes one random gesture: a press, a few moves, sometimes Escape, and now and then an absence
  // with the finger still down. All choices come from the given generator, so a seed repeats its
  // gestures, and the final release leaves no press behind for the next step.
  void Fidget(Random& hand) {
    const auto anywhere = [&] {
      Input::MovePointer(
          {Input::WindowSize().X * hand.Range(0.f, 1.f), Input::WindowSize().Y * hand.Range(0.2f, 0.9f)});
      Frames(2);
    };
    anywhere();
    Input::PressPointer();
    Frames(1);
    for (int moves = hand.Range(0, 3); moves > 0; --moves) anywhere();
    if (hand.Chance(0.2)) Player.Strike(Key::Escape);
    if (hand.Chance(0.05)) StayAway(hand.Chance(0.5) ? 1 : 1800);
    Player.Release();
  }

  // Waits until the gifts are shown and input is free, then presses on until the box closes. The
  // limit of 20 presses keeps a box that stays open from hanging the test.
  void CollectBlessing() {
    Player.WaitUntil([] { return IdolBlessingGui::IsShown() && !qzInputModule::Get()->IsLocked(); },
                     "the gifts");
    for (int press = 0; press < 20 && IdolBlessingGui::IsShown(); ++press) {
      Player.Strike(Key::Escape);
      Player.Tap("CloseOrProgressButton");
      Seconds(0.5);
    }
  }

 private:
  // Shared by the choice of a way out and the choice of a key, and kept between calls so that a
  // step that led nowhere is not repeated forever.
  int turn_ = 0;
};

TEST_F(IdolPageTest, IsThereAfterTheFirstResetAndAsleepBelowLevelTen) {
  Open("before-reset");
  EXPECT_FALSE(Page().Object().Active());
  // One reset is enough for the page to exist after reopening, but below level 10 it shows its
  // lock panel instead of the blessing button.
  Data().SimpleStatCounters.Set(Counters::LifetimeOmnirasPerformed, 1);
  Reopen();
  Frames(2);
  EXPECT_TRUE(Page().MainLockPanel->Active());
  EXPECT_FALSE(Page().BlessingButton->Object().Active());
}

TEST_F(IdolPageTest, TheIntroductionLeadsThroughTheForgeToTheFirstBlessing) {
  Open("second-run");
  // This focus occupies a key that the introduction needs for its own starting focuses, so it has
  // to end up on key 4.
  const auto found = Put(2, FocusSlot::Soul);
  Wake();
  Read(1);
  EXPECT_EQ(FocusInventory::At(4)->Slot, FocusSlot::Soul) << "moved aside";
  EXPECT_FALSE(FocusInventory::At(5)) << "untouched starting focuses aren't doubled";
  Seconds(1.1);
  Player.Tap(Page().FocusesButton->Object());
  Read(3);

  // Four attempts to leave the path: Escape, a move to a free slot, a socket before its time, and
  // the second focus before the first. None may have an effect.
  Player.Strike(Key::Escape);
  Player.Drag("Slot2", "Slot7");
  Seconds(0.5);
  Player.Drag("Slot1", "Slot101");
  Seconds(0.5);
  Player.Drag("Slot2", "ForgeOpDropwell");
  Seconds(0.5);
  ASSERT_TRUE(FocusForgeGui::IsShown());
  ASSERT_TRUE(FocusInventory::At(1) && FocusInventory::At(2)) << "only the ghost's move is allowed";
  ASSERT_FALSE(FocusInventory::At(2)->IsIdentified) << "and only its focus";
  // The same drag is now made in the order the lesson asks for, starting with key 1.
  for (int key = 1; key <= 3; ++key) {
    Player.Drag("Slot" + PlainText(key), "ForgeOpDropwell");
    Seconds(0.6);
    ASSERT_TRUE(FocusInventory::At(key)->IsIdentified);
  }
  Read(2);
  // This empties key 1, which is where the gift checked further down arrives.
  Player.Drag("Slot1", "Slot101");
  Read(1);
  Player.Tap("FocusForgeGui/CloseButton");
  Read(1);

  const int dust = Data().BankedDust;
  Player.Tap(Page().BlessingButton->Object());
  // The dust is booked with the tap on the button, before the gifts have been looked through.
  EXPECT_EQ(Data().BankedDust, dust + 83);
  EXPECT_EQ(Data().FocusInventoryBonusSlotCount > 0, true);
  EXPECT_EQ(FocusInventory::At(1)->GetUnidentifiedName(), "Unidentified Action Rune");
  CollectBlessing();
  EXPECT_FALSE(qzInputModule::Get()->IsLocked() || qzCanvasManager::Get()->IsLive());
  EXPECT_TRUE(Data().ActiveBuffs.Has("HeartFocus-1"));

  // The same notification again must not start the introduction a second time.
  LeagueMechanicManager::Get()->NotifyIslandLevelUp(10);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked()) << "it wakes up once";
}

TEST_F(IdolPageTest, TheIdolLetsACastComeHomeBeforeItWakes) {
  Open("second-run");
  Player.Press("TheCastButton");
  Caster(Loop()).WaitForMark();
  Player.Release();
  Wake();
  EXPECT_FALSE(qzInputModule::Get()->IsLocked()) << "the hook is still to catch something";
  WorldPageManager::Get()->SeekToIdol();
  Seconds(0.3);
  // The buttons can be reached while the hook is out, but neither opens its screen.
  for (const auto& button : {Page().BlessingButton, Page().FocusesButton}) {
    ASSERT_TRUE(Player.Reaches(button->Object()));
    Player.Tap(button->Object());
    EXPECT_FALSE(qzCanvasManager::Get()->IsLive()) << "the lessons come first";
  }
  Read(1);
  ExpectTheWayToTheForge();
}

TEST_F(IdolPageTest, TheLessonKeepsItsButtonInSightWhenTheLastBoxIsDone) {
  Open("second-run");
  Data().nPendingCatch = HintedCatch{
      .HintedPullables = {std::make_shared<HintedPullable>(HintedPullable{"HomeBox", {"Spoon"}})}};
  // The pending catch is laid out as a box when the game opens, hence the reopening before the
  // idol wakes.
  Reopen();
  Wake();
  Read(1);
  // Finishing the last box normally takes the view back to the island. Here it has to stay with
  // the button that the lesson points at.
  CatchController::Get()->PullablesCaught.at(0)->Finish(false);
  ExpectTheWayToTheForge();
}

TEST_F(IdolPageTest, AShopThatWasHookedCanBeLeftWhileTheLessonPoints) {
  Open("second-run");
  Wake();
  // The shop opens over the lesson, so the button beneath it cannot be tapped until the shop is
  // closed. Closing it must leave the lock in place.
  SimpleShop::Get()->ShowYourselfYouCoward();
  Read(1);
  Seconds(1.1);
  Player.Tap(Page().FocusesButton->Object());
  EXPECT_FALSE(FocusForgeGui::IsShown()) << "it lies below";
  Player.Tap("SimpleShop/CloseButton");
  EXPECT_TRUE(qzInputModule::Get()->IsLocked());
  ExpectTheWayToTheForge();
}

TEST_F(IdolPageTest, AFidgetGetsThroughTheIntroductionToo) {
  for (int seed = 1; seed <= 3; ++seed) {
    SCOPED_TRACE(seed);
    Random hand(seed);
    Open("second-run");
    Wake();
    int steps = 0;
    // FollowLesson returns false once nothing more is asked for, so reaching 400 steps means that
    // the introduction got stuck.
    for (; steps < 400 && FollowLesson(); ++steps) {
      Frames(hand.Range(1, 40));
      // Random gestures are made only while input is locked or the forge is open.
      if (qzInputModule::Get()->IsLocked() || FocusForgeGui::IsShown()) Fidget(hand);
    }
    ASSERT_LT(steps, 400);
    // Hasty presses must not have bought a second blessing.
    EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBlessingSeeked), 1);
    EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial("Idol5"));
  }
}

TEST_F(IdolPageTest, WhoKeepsLeavingTheGameStillHearsEveryLesson) {
  for (int seed = 1; seed <= 3; ++seed) {
    SCOPED_TRACE(seed);
    Random hand(seed);
    Open("second-run");
    Wake();
    Reopen();  // in the rumble
    const auto isDone = [] { return ThePlayer::Get()->GetSimpleStat(Counters::LifetimeBlessingSeeked) > 0; };
    // Each visit lasts a random number of steps and ends by reopening the game, wherever the
    // lesson stands. Once the blessing was sought the game is not reopened, so the checks below
    // see the state as it was left.
    for (int visit = 0; visit < 60 && !isDone(); ++visit) {
      for (int steps = hand.Range(2, 25); steps > 0 && !isDone(); --steps) {
        FollowLesson();
        Seconds(0.5);
      }
      if (!isDone()) Reopen();
    }
    EXPECT_TRUE(isDone());
    for (const char* lesson : {"IdolIntroduction", "Idol2", "Idol4", "Idol6"})
      EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial(lesson)) << lesson;
    EXPECT_EQ(FocusInventory::At(101)->Slot, FocusSlot::Heart);
    // Key 1 is left out, since its focus has moved to socket 101 by then.
    for (int key = 2; key <= 3; ++key) EXPECT_TRUE(FocusInventory::At(key)->IsIdentified);
  }
}

TEST_F(IdolPageTest, ACastGoesOnWhileThePlayerVisitsTheIdol) {
  GoToIdol();
  for (const auto& button : {Page().FocusesButton, Page().BlessingButton}) {
    Player.Press("TheCastButton");
    Caster(Loop()).WaitForMark();
    Player.Release();
    // The cast brought the view back to the island, and this swipe leads to the idol again while
    // the hook is on its way.
    WorldPageManager::Get()->CompleteDrag(1);
    Seconds(0.3);
    ASSERT_EQ(PlayerActivity::CurrentState(), GameState::FourthReelerExpanding);
    Player.Tap(button->Object());
    ASSERT_TRUE(qzCanvasManager::Get()->IsLive());
    // The hook has to come home although a screen is open above it.
    Player.WaitUntil([] { return PlayerActivity::CurrentState() == GameState::ViewingHome; }, "the hook");
    for (int steps = 0; steps < 100 && FollowLesson(); ++steps) Seconds(0.5);
    ASSERT_FALSE(qzCanvasManager::Get()->IsLive() || qzInputModule::Get()->IsLocked());
  }
  Caster(Loop()).Cast();
}

TEST_F(IdolPageTest, BlessingsGetDearerUntilTheNextFreeOne) {
  GoToIdol();
  Data().BankedTickets = 2000;
  Player.Tap(Page().BlessingButton->Object());
  // The first blessing is free and starts a wait of 259,200 seconds, which is three days.
  EXPECT_NEAR(Data().IdolCooldown, 259'200, 1);
  CollectBlessing();
  // The price rises by 100, then 200, then 300. Together the four cost 2000, exactly the tickets
  // given above, and the next step of 400 leads to the 1250 expected below.
  for (const int cost : {250, 350, 550, 850}) {
    const int tickets = Data().BankedTickets;
    Player.Tap(Page().BlessingButton->Object());
    Seconds(0.3);
    Player.Tap("YesNoBox/AffirmButton");
    EXPECT_EQ(Data().BankedTickets, tickets - cost);
    CollectBlessing();
  }
  // This is 30:01:30. A little over a second later the hours and minutes still read 30:01, so the
  // check leaves the seconds out.
  Data().IdolCooldown = 30 * 3600 + 90;
  Seconds(1.1);
  EXPECT_TRUE(Contains(Countdown(), ">30:01:") && Contains(Countdown(), ">1250<")) << Countdown();

  // The wait runs out during the next two seconds, which makes the blessing free and sets the
  // price back to 250.
  Data().IdolCooldown = 0.5;
  Seconds(2);
  EXPECT_EQ(Countdown(), "Seek Blessing");
  EXPECT_EQ(Page().GetBlessingCost(), 250);

  Data().IdolCooldown = 100;
  Data().BankedTickets = 250;
  Player.Tap(Page().BlessingButton->Object());
  Seconds(0.3);
  // The wait ends while the question is on screen, so the price has to be worked out again when
  // the answer comes.
  Data().IdolCooldown = 0;
  Player.Tap("YesNoBox/AffirmButton");
  EXPECT_EQ(Data().BankedTickets, 250) << "free by the time of the answer";
}

TEST_F(IdolPageTest, TheLessonLetsGoOfAPlayerWhoCannotPay) {
  GoToIdol();
  Data().IdolCooldown = 1000;
  Data().BankedTickets = 0;
  Page().PulseBlessingButton();
  Player.Tap(Page().BlessingButton->Object());
  EXPECT_TRUE(GetTicketsGui::IsShown());
  // Both the block and its exception have to be gone, or the player could not use the ticket
  // screen.
  EXPECT_FALSE(qzInputModule::Get()->FullBlock() || qzInputModule::Get()->ObjectAllowedToBreakFullBlockFules);
}

TEST_F(IdolPageTest, ABlessingGrowsWithItsBonusAndStopsAtEightSlots) {
  OpenAtLevel(10);
  Data().SimpleStatCounters.Set(Counters::LifetimeBlessingSeeked, 1);
  int fives = 0, slots = 0;
  for (int i = 0; i < 400; ++i) {
    const auto rewards = Blessing::RollRewards();
    ASSERT_TRUE(rewards.size() == 4 || rewards.size() == 5);
    ASSERT_GE(rewards.back().rarity, RarityClass::Rare);
    fives += rewards.size() == 5;
    slots += int(std::ranges::count(rewards, IdolRewardType::FocusInventorySlot, &IdolReward::RewardType));
  }
  // One roll in four gives five rewards instead of four.
  EXPECT_NEAR(fives, 100, 30);
  // The rolls themselves keep count of the slots they gave: 400 of them hand out 8 in all and then
  // no more.
  EXPECT_EQ(slots, 8);

  Give("IdolBlessingBonusFlatFlat", 600);
  const std::size_t count = Blessing::RollRewards().size();
  EXPECT_TRUE(count >= 9 && count <= 11) << count;
}

}  // namespace
}  // namespace omnira
