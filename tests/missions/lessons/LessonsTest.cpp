/*
 * Plays the lessons of a running game, through the tutorial scheduler and the checks made at each
 * homecoming. A test sets casts, ascensions and viewed tutorials, asks for a lesson or comes home,
 * and turns the pages by tapping as a player would. It then looks at what is left behind: the
 * number of pages, letters, markers, the ring and the lock on input. Lock and markers are shared
 * by the whole game, so a test that goes through several lessons has to take the marker and
 * release the lock before the next one.
 */
#include <algorithm>
#include <sstream>

#include "FingerPlayerEyes.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "cast/launch/ComeHome.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "engine/device/Device.h"
#include "missions/MailFixture.h"
#include "missions/lessons/HomecomingLessons.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "pets/island/IslandManager.h"
#include "prestige/levels/PrestigeButton.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "session/input/InputManager.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/FingerTappable.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/juice/Pulse.h"
#include "shell/start/Markers.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

using Director = ThirdTutorialScheduler;

// Replaces the notifications of the device and only counts: one more for each that is scheduled,
// back to none when they are cancelled. Pending thus tells how many would still reach the player.
class NotedNotifications final : public Notifications {
 public:
  int Pending = 0;

  void Initialise() override {}
  bool Initialised() const override { return true; }
  void CancelPending() override { Pending = 0; }
  void ClearDelivered() override {}

 private:
  void DoSchedule(const Notification&) override { ++Pending; }
};

class LessonsTest : public MailFixture {
 protected:
  // Runs after MailFixture has cleared the quest, so a milestone is active in these tests unless
  // one of them takes it away again.
  LessonsTest() { Data().ActiveQuest = MilestoneMissionGenerator::GetMilestone(0); }

  static Director& Lessons() { return *Director::Get(); }
  static HomecomingLessons& AtHome() { return *HomecomingLessons::Get(); }
  static qzInputModule& Locks() { return *qzInputModule::Get(); }
  // The mailbox counts as calling while its ButtonPanel pulses.
  static bool MailboxCalls() { return Pulse::IsOn(*SceneObject::FindByName("ButtonPanel")); }

  // Answers how many pages there were.
  int ReadLesson() {
    // Gives a lesson 1.2 seconds to come up; if none is shown by then, the loop never starts and
    // the answer is 0. Otherwise each page is checked for blemishes and tapped away, and counted
    // after another 0.2 seconds. The loop ends only when the lesson is gone, so the caller finds
    // the screen free.
    int pages = 0;
    for (Seconds(1.2); TutorialUI::IsShown(); Seconds(0.2), ++pages) {
      EXPECT_EQ(FindBlemishes(TutorialUI::Get()->Object()), std::vector<std::string>());
      Player.Tap("ContinueButton");
    }
    return pages;
  }
};

// Rerav waits for the last one.
TEST_F(LessonsTest, AMissingMilestoneIsPassedOverButTheLastIsSentAgain) {
  Data().ActiveQuest = nullptr;
  Data().LifetimeCasts = 25;
  // Both lessons could come up at a homecoming with 25 casts. Marked as viewed, they keep out of
  // the way of the letter.
  for (const char* lesson : {"EnchantmentsFYI", "CheevsFYI"}) Me().SetTutorialViewed(lesson);
  for (const int index : {1, 2, 3}) {
    Letters().clear();
    Data().CurrentMilestoneQuestIndex = index;
    // The second homecoming finds the letter still waiting and mustn't add another, so the count
    // stays at 1. It is the last milestone that comes, whichever of the three indices is set.
    for (int times = 0; times < 2; ++times) AtHome().CheckReturnHomers();
    EXPECT_EQ(
        std::ranges::count(Letters(), MilestoneMissionGenerator::LastID, &MessageBase::TutorialHelperID), 1)
        << index;
  }
}

// Without it there is no first Omnira reset.
TEST_F(LessonsTest, AMilestoneThatWasClosedCallsAfterEachCast) {
  Data().ActiveQuest = nullptr;
  Data().CurrentMilestoneQuestIndex = 1;
  for (int cast = 0; cast < 2; ++cast) {
    // The first round receives the letter and opens it; the second finds it where it was left,
    // since closing doesn't remove it.
    cast == 0 ? Read(MilestoneMissionGenerator::GetMilestone(1)) : OpenMailbox();
    Tap("MessageTickerMessage/CloseButton");
    Seconds(1);
    EXPECT_FALSE(MailboxCalls());
    // A closed letter is quiet until the catch of a cast comes home, which starts the call again.
    ComeHome(true);
    EXPECT_TRUE(MailboxCalls());
  }
}

TEST_F(LessonsTest, PetsWaitForTheEndOfTheFirstFiveCasts) {
  // The first row is the blocked one, and each of the others changes a single thing in it: one
  // more cast, an ascension, or being at home.
  const struct {
    int Casts, Ascensions;
    GameState State;
    bool IsBlocked;
  } cases[] = {{5, 0, GameState::FourthReelerExpanding, true},
               {6, 0, GameState::FourthReelerExpanding, false},
               {5, 1, GameState::FourthReelerExpanding, false},
               {5, 0, GameState::ViewingHome, false}};
  for (const auto& [casts, ascensions, state, isBlocked] : cases) {
    Data().LifetimeCasts = casts;
    Data().timesAscended = ascensions;
    PlayerActivity::TransitionTo(state);
    EXPECT_EQ(LessonGates::ShouldBlockPetClick(), isBlocked) << casts << " casts, state " << int(state);
  }
}

// Also where the game was left between its egg and the last boxes.
TEST_F(LessonsTest, TheFirstPetIsPointedAtOnceTheCatchIsHome) {
  Data().LifetimeCasts = 1;
  Data().TutorialsViewed.Remove("CompletedFirstPetInspection");
  // Together with the removed lesson this puts the pet back to where it was before its first
  // inspection.
  Me().SafeGetPetStatus("Egghog")->PrimaryGeneratorCount = 0;
  ComeHome(true);
  // Compares addresses: the one object that may still be tapped has to be the actor of Egghog
  // itself.
  EXPECT_EQ(Locks().ObjectAllowedToBreakFullBlockFules,
            &IslandManager::Get()->GetActorFor("Egghog")->Invoker->Object());
}

TEST_F(LessonsTest, EachIsShownOnceAndNoneAfterAnAscension) {
  const struct {
    const char* ID;
    // Casts is the count at which the lesson is asked for and Pages what a player without an
    // ascension gets to read. A row with a Marker also ends in a lock on the profile button.
    int Casts, Pages;
    void (*Ask)();
    const char* Marker = nullptr;
  } cases[] = {{"DontMiss", 3, 2, [] { Lessons().MaybeShowDontMiss(); }},
               {"DropperExplain", 1, 3, [] { Lessons().ShowDropperTute(); }},
               {"GraduationFail", 1, 2, [] { Lessons().MaybeExplainGraduationFail(); }},
               {"LetsTryAgain", 3, 1, [] { Lessons().ShowLetsTryAgain(); }},
               {"SecondGraduationFail", 3, 1, [] { Lessons().MaybeShowSecondGraduationFail(); }},
               {"EnchantmentsFYI", 10, 1, [] { AtHome().CheckReturnHomers(); }, Markers::EnchantmentWorkflow},
               {"CheevsFYI", 20, 1, [] { AtHome().CheckReturnHomers(); }, Markers::CheevWorkflow},
               {"EnchantReminder", 15, 1, [] { Lessons().MaybeShowEnchantmentReminder(); },
                Markers::EnchantmentWorkflow},
               {"DontBalk", 15, 2, [] { Lessons().MaybePreventALFiveBalk(); }},
               {"FavouritePetExplain", 15, 1,
                [] { Lessons().AfterIslandLevelUpChecks(Database::Get()->GetUpgradeByName("Buddy")); },
                Markers::FavouritePetWorkflow},
               {"FavouritePetSelectExplain", 15, 3, [] { Lessons().ShowFavouritePetSelectionInfo(); }},
               {"TreehouseExplain", 15, 3, [] { Lessons().MaybeShowTreehouseExplain(); }},
               {"CatalogExplain", 15, 3, [] { Lessons().MaybeShowCatalogExplanation(); }},
               {"WaitForBuild", 15, 3, [] { Lessons().ShowSecondFurnitureTute(); }},
               {"LimitBreakExplain", 15, 3, [] { Lessons().MaybeShowLimitBreakExplanation(); }},
               {"ExcelExplain", 15, 3, [] { Lessons().MaybeShowExcelTutorial(); }}};
  // One more than the 150 points that the reminder about enchantments has to exceed.
  Data().TechnologyPoints = 151;
  Me().SetSimpleStat("RunsAtAL5", 1);
  for (const auto& each : cases) {
    SCOPED_TRACE(each.ID);
    Data().TutorialsViewed.Remove(each.ID);
    Data().LifetimeCasts = each.Casts;
    // The order matters. After an ascension nothing may be shown, and the lesson mustn't be marked
    // as viewed by that, or the second step would find no pages. The third step asks again once it
    // was read. DontMiss thus gives 0, 2 and 0 pages.
    for (const auto& [ascensions, pages] : {std::pair{1, 0}, {0, each.Pages}, {0, 0}}) {
      Data().timesAscended = ascensions;
      each.Ask();
      EXPECT_EQ(ReadLesson(), pages);
    }
    if (each.Marker) {
      EXPECT_TRUE(Markers::Take(each.Marker));
      EXPECT_EQ(Locks().OnlyButton(), &PrestigeButton::Get()->TheButton->Object());
      // Without this the next row would start with the lock of this one, and the check below would
      // fail.
      Locks().ReleaseTutorialExclusive();
    }
    EXPECT_FALSE(Locks().IsLocked());
  }
}

TEST_F(LessonsTest, TheDroppersPointsLeadToTheFightOnlyIfTheyFillTheBar) {
  const double needed = Database::Get()->GetAdvancementLevelByIndex(3).MassagedEarningRequired;
  // One lesson is asked for twice, with the player first 701 and then 700 points short of the
  // level. Only in the second case does it end in a lock that leads on, so 700 points must fill
  // the bar while 701 leave it one short.
  for (const double missing : {701, 700}) {
    Data().TutorialsViewed.Remove("DropperExplain");
    Me().SetDoubleStat(Counters::IslandPointsGainedThisPrestige, needed - missing);
    Lessons().ShowDropperTute();
    ReadLesson();
    EXPECT_EQ(Locks().IsLocked(), missing == 700);
  }
}

TEST_F(LessonsTest, OnlyTheTwoFightsThatMustBeLostAreConsoled) {
  for (const char* lesson : {"GraduationFail", "SecondGraduationFail"}) Data().TutorialsViewed.Remove(lesson);
  // The lessons belong to casts 1 and 3, so at 2 and 4 both are asked for and neither may speak
  // up.
  for (const int casts : {2, 4}) {
    Data().LifetimeCasts = casts;
    Lessons().MaybeExplainGraduationFail();
    Lessons().MaybeShowSecondGraduationFail();
    EXPECT_EQ(ReadLesson(), 0) << casts;
  }
}

TEST_F(LessonsTest, ACatalogIsPromisedOnlyToWhoStillWaitsForTheFirst) {
  Me().SetSimpleStat("RunsAtAL5", 1);
  Data().HighestIslandDevelopmentPurchased = 1;
  // The first round gets the promise and ends by marking CatalogForce as viewed. That is the only
  // change for the second round, which must then get no pages and a false answer.
  for (const int pages : {3, 0}) {
    Data().TutorialsViewed.Remove("DontBalk");
    EXPECT_EQ(Lessons().MaybePreventALFiveBalk(), pages > 0);
    EXPECT_EQ(ReadLesson(), pages);
    Me().SetTutorialViewed("CatalogForce");
  }
}

TEST_F(LessonsTest, WhoHasClaimedAnAchievementNeedsNoWordAboutThem) {
  Data().LifetimeCasts = 20;
  Data().TutorialsViewed.Remove("CheevsFYI");
  Data().CheevStati.Clear();
  // One claimed achievement is enough to make the lesson needless, whichever it is.
  Data().CheevStati.Set(Database::Get()->CheevoLookup.begin()->first, CheevStatus::Claimed);
  AtHome().CheckReturnHomers();
  EXPECT_EQ(ReadLesson(), 0);
  // It is marked as viewed although no page was shown, so it won't come up later either.
  EXPECT_TRUE(Me().HasViewedTutorial("CheevsFYI"));
}

TEST_F(LessonsTest, EnchantmentsAreRecalledToWhoHasMoreThan150Points) {
  Data().LifetimeCasts = 15;
  Data().TutorialsViewed.Remove("EnchantReminder");
  Data().TechnologyPoints = 150;
  EXPECT_FALSE(Lessons().MaybeShowEnchantmentReminder());
  // Points can be fractions, and anything above 150 counts; the limit isn't 151.
  Data().TechnologyPoints = 150.5;
  EXPECT_TRUE(Lessons().MaybeShowEnchantmentReminder());
}

TEST_F(LessonsTest, TheLimitBreakIsExplainedOnceHoweverOftenItIsAskedFor) {
  // Asks in 90 frames running, also while the first page is up. A second lesson that was queued
  // meanwhile would show as pages in the second ReadLesson, and a lock taken twice would remain at
  // the end.
  for (int frame = 0; frame < 90; ++frame) {
    Lessons().MaybeShowLimitBreakExplanation();
    Frames(1);
  }
  EXPECT_EQ(ReadLesson(), 3);
  EXPECT_EQ(ReadLesson(), 0);
  EXPECT_FALSE(Locks().IsLocked());
}

TEST_F(LessonsTest, TheBlockForAPetEndsWhenThePetLeaves) {
  Data().LifetimeCasts = 3;
  Data().TutorialsViewed.Remove("EgghogAgain");
  AtHome().CheckReturnHomers();
  Frames(2);
  EXPECT_TRUE(Locks().FullBlock() && TutorialAreaHighligher::Get()->demo);
  // The pet goes while the input is locked to it. If the lock stayed, nothing that is left on the
  // screen could be tapped.
  IslandManager::Get()->GoHomePet("Egghog", *Me().SafeGetPetStatus("Egghog"));
  Seconds(1);
  EXPECT_FALSE(Locks().IsLocked() || TutorialAreaHighligher::Get()->demo);
}

TEST_F(LessonsTest, TheTouristBoardWritesUntilItsCardIsClaimedButNeverBehindAScreen) {
  Data().LifetimeCasts = 12;
  AtHome().CheckReturnHomers();
  EXPECT_TRUE(Letters().empty()) << "no ice was found yet";
  Me().SetSimpleStat("IcePulls", 1);
  for (int times = 0; times < 2; ++times) AtHome().CheckReturnHomers();
  // Both letters come from one homecoming, as the single call after the clearing below shows, so
  // the second call in the loop has added none.
  EXPECT_EQ(Letters().size(), 2u) << "not again while its letter waits";
  Data().ActiveMessages.clear();
  AtHome().CheckReturnHomers();
  EXPECT_EQ(Letters().size(), 2u);
  OpenMailbox();
  // The mailbox is emptied while it is open, so no waiting letter can be the reason that none is
  // written; only the screen is.
  Data().ActiveMessages.clear();
  AtHome().CheckReturnHomers();
  EXPECT_TRUE(Letters().empty());
}

TEST_F(LessonsTest, ALockWaitsWhileAnotherScreenCoversItsButton) {
  // The lock on the mailbox button is wanted before the box is shown over it. It may take hold
  // only when the box is gone, or the player could press neither the button of the box nor the one
  // underneath.
  Mailbox().DoInitialMessageBehaviour();
  MessageBox::Get()->Show().WithMessage("Welcome back").Execute();
  Tap("MessageBox/AffirmButton");
  ASSERT_TRUE(FramesUntil([] { return !qzCanvasManager::Get()->IsLive(); }, 30));
  EXPECT_EQ(Locks().OnlyButton(), &Mailbox().MainButton->Object());
}

TEST_F(LessonsTest, CombosAreExplainedOnlyWhereSomeAreShownAndPaidEitherWay) {
  CombinedLootDisplay& combos = *CombinedLootDisplay::Get();
  const auto comeHomeWith = [&](std::initializer_list<const char*> items) {
    // Lessons are shown once, so both are made new before each homecoming.
    for (const char* id : {"ComboExplain", "ComboExplain2"}) Data().TutorialsViewed.Remove(id);
    for (const char* item : items) combos.AddLootItem(Item(item));
    ComeHome(true);
  };
  // The combos are held back while InBatch is set. This plays on until it is cleared or the time
  // runs out, so even a false answer has let time pass.
  const auto isPaid = [&] { return FramesUntil([&] { return !combos.InBatch; }, 4); };
  Data().LifetimeCasts = 7;
  comeHomeWith({});
  EXPECT_EQ(ReadLesson(), 0);
  // A single Spoon makes no combo, so there is nothing to explain and the batch is paid without a
  // tap.
  comeHomeWith({"Spoon"});
  EXPECT_EQ(ReadLesson(), 0);
  EXPECT_TRUE(isPaid());

  Data().LifetimeCasts = 9;
  comeHomeWith({"Comic", "Robot"});
  // The explanation comes in two parts, of one page and then two. The time that isPaid lets pass
  // in between mustn't release the combos; only the end of the second part does.
  EXPECT_EQ(ReadLesson(), 1);
  EXPECT_FALSE(isPaid());
  EXPECT_EQ(ReadLesson(), 2);
  EXPECT_TRUE(isPaid());

  // Now the open mailbox covers the screen. The combos have to be paid although nobody reads a
  // lesson.
  Read(Tip("in the way"));
  comeHomeWith({"Comic", "Robot"});
  EXPECT_TRUE(isPaid());
}

// A save of that moment would know nothing of them.
TEST_F(LessonsTest, NothingIsSavedWhileALessonHoldsTheCombosBack) {
  CombinedLootDisplay& combos = *CombinedLootDisplay::Get();
  for (const char* id : {"ComboExplain", "ComboExplain2"}) Data().TutorialsViewed.Remove(id);
  for (const char* item : {"Comic", "Robot"}) combos.AddLootItem(Item(item));
  Data().LifetimeCasts = 7;
  ComeHome(true);
  int frames = 0;
  // Goes on frame by frame until the gains are noted as owed. Up to then a save would lack them,
  // so the game mustn't count as being at home in any of these frames. The limit of 1200 turns a
  // hold that never ends into a failure instead of a hang.
  for (; Data().OwedGains.empty() && frames < 1200; ++frames) {
    EXPECT_FALSE(PlayerActivity::IsAtHome()) << frames;
    // A tap every 20 frames turns the pages, so that the lesson comes to its end.
    if (frames % 20 == 0) Player.Tap("ContinueButton");
    Frames(1);
  }
  EXPECT_LT(frames, 1200);
}

TEST_F(LessonsTest, EachComboIsExplainedWithWhatItsRowSays) {
  Give("GenericItemValuePercent", 29);
  CombinedLootDisplay& combos = *CombinedLootDisplay::Get();
  // Comic and Robot make one combo and the three Sticks another, hence the two rows that are
  // counted below.
  for (const char* item : {"Comic", "Robot", "Stick", "Stick", "Stick"}) combos.AddLootItem(Item(item));
  Frames(1);
  std::string rows, pages;
  // Rows without a ComboIdentity belong to no combo and have nothing that a page could explain.
  for (const auto& row : combos.LiveCGDs)
    if (row->ComboIdentity) rows += Eyes::Words(row->ComboValueText->Object()) + '\n';
  EXPECT_EQ(std::ranges::count(rows, '\n'), 2);

  AtHome().ComboWorkflow();
  ASSERT_TRUE(FramesUntil(TutorialUI::IsShown));
  for (Seconds(0.5); TutorialUI::IsShown(); Seconds(0.3)) {
    pages += Eyes::Words(TutorialUI::Get()->Object());
    Player.Tap("ContinueButton");
  }
  // The stream has its own copy of the text, so rows can serve as the buffer for a single line.
  // Each line has to appear word for word somewhere in the pages.
  for (std::istringstream lines(rows); std::getline(lines, rows);)
    EXPECT_PRED_FORMAT2(testing::IsSubstring, rows, pages);
}

TEST_F(LessonsTest, ALetterHoldsBackTheSixthCastButNotTheHookOfTheFifth) {
  Data().LifetimeCasts = 4;
  // Keeps this lesson from coming up at the homecoming, so that only the unread letter can hold
  // the player back.
  Me().SetTutorialViewed("CattenballAgain");
  Mailbox().AddMessage(Tip("unread"));
  Caster caster(Loop());
  caster.Cast();
  EXPECT_EQ(Data().LifetimeCasts, 5) << "an empty cast doesn't count";
  // The fifth cast went through with the letter unread, but this tap for the sixth must leave the
  // player at home.
  Tap("TheCastButton");
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

// Who has closed it, or the game, is led back to it.
TEST_F(LessonsTest, TheLetterAfterTheFirstLevelUpCallsUntilItIsOpened) {
  Data().LifetimeCasts = 5;
  // Two ways to go on after closing the letter: the first round tries to cast and then waits, the
  // second starts the game again. Both must end with the mailbox calling.
  for (const bool isRestarted : {false, true}) {
    Read(MilestoneMissionGenerator::GetMilestone(0));
    Tap("MessageTickerMessage/CloseButton");
    Seconds(1);
    EXPECT_FALSE(MailboxCalls()) << "who closed it may look around";
    if (isRestarted) {
      Reopen(60);
    } else {
      // The taps don't start a cast but bring up the words about the mail. They are looked for
      // after one second, and the call itself is checked another 20 seconds later.
      Tap("TheCastButton");
      Tap("TheCastButton");
      Seconds(1);
      EXPECT_TRUE(Says("CooldownReduce", "Check your mail!"));
      EXPECT_EQ(FindStrayFloats(), std::vector<std::string>());
      EXPECT_EQ(FindBlemishes(InputManager::Get()->Object()), std::vector<std::string>());
      Seconds(20);
    }
    EXPECT_TRUE(MailboxCalls());
    OpenMailbox();
    Tap("MessageActionButton");
    Seconds(1);
    EXPECT_FALSE(MailboxCalls());
  }
  // Now that the letter was opened and acted on, a cast goes through again and takes the count
  // from 5 to 6.
  Caster(Loop()).Cast();
  EXPECT_EQ(Data().LifetimeCasts, 6);
}

TEST_F(LessonsTest, AFingerThatIsStillDrummingSkipsNoPage) {
  Lessons().ShowSecondFurnitureTute();
  Seconds(1);
  const Label& words = *TutorialUI::Get()->Object().FindBelow<Label>(true);
  // The first tap turns the page and the second follows too closely to count, so the second page
  // has to stand. words refers to the label itself and therefore shows the text of the moment.
  for (int tap = 0; tap < 2; ++tap) Player.Tap(TutorialUI::Get()->ContinueButton->Object());
  EXPECT_EQ(words.Text(), "You can close the Catalog");

  Lessons().ShowTicketMachineTutorial();
  // Only six frames after the new lesson has opened, a tap is still too early to turn its first
  // page.
  Frames(6);
  Player.Tap(TutorialUI::Get()->ContinueButton->Object());
  EXPECT_EQ(words.Text(), "Woah.");
}

TEST_F(LessonsTest, NobodyIsWelcomedBackOverTheOneThingThatCanBeTapped) {
  Me().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  // Egghog has to be there when the player returns, so its visit lasts far longer than the 3600 of
  // the absence.
  Me().SafeGetPetStatus("Egghog")->VisitTimeRemaining = 1e5f;
  ASSERT_TRUE(Pointing::AtPet("Egghog"));
  EXPECT_TRUE(TutorialAreaHighligher::Get()->Object().Child("TapCaption")->Active());
  StayAway(3600);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(LessonsTest, TheGoldenMapIsAskedAboutOnceAndAnnouncedAfterAYesAlone) {
  auto noted = std::make_unique<NotedNotifications>();
  // Ownership moves to the device below, so this reference is what lets the test go on reading the
  // count.
  NotedNotifications& notifications = *noted;
  Device::Forms().Notifications = std::move(noted);
  notifications.SetConsent(true);
  const auto comeHome = [] {
    // Raised before each homecoming, so that only the remembered answer can prevent a second
    // question.
    AtHome().GoldenReminderFlag = true;
    AtHome().CheckReturnHomers();
  };
  for (const bool isWanted : {false, true}) {
    Data().TimeSinceLastGoldenReminderRequest = 0;
    comeHome();
    Tap(isWanted ? "YesNoBox/AffirmButton" : "YesNoBox/NegatoryButton");
    comeHome();
    Seconds(1.1);
    EXPECT_FALSE(YesNoBox::IsShown());
    // The field holds the answer as well as a time: -1 after a yes and -2 after a no. The 0 that
    // was set above lets the question be asked in each round.
    EXPECT_EQ(Data().TimeSinceLastGoldenReminderRequest, isWanted ? -1 : -2);
    EXPECT_EQ(notifications.Pending, isWanted ? 2 : 0);
  }
  // The awaited hook is there, so both pending notifications have to be cancelled.
  AtHome().JustGeneratedGoldenHook();
  EXPECT_EQ(notifications.Pending, 0);
}

TEST_F(LessonsTest, AFullTicketMachineLeadsToTheProfile) {
  Lessons().ShowTicketMachineTutorial();
  EXPECT_EQ(ReadLesson(), 3);
  EXPECT_TRUE(Markers::Take(Markers::TicketMachineWorkflow));
  EXPECT_EQ(Locks().OnlyButton(), &PrestigeButton::Get()->TheButton->Object());
}

TEST_F(LessonsTest, EachSodaIsExplainedByOneLetterAlsoAfterAnAscension) {
  Data().timesAscended = 1;
  // Golden is asked for twice and must not bring a second letter. Two letters for four calls also
  // means that one of the other two names brings none.
  for (const char* soda : {"Golden", "Slow", "Golden", "Flat"}) Lessons().MaybeShowSoda(soda);
  EXPECT_EQ(Letters().size(), 2u);
  EXPECT_TRUE(Me().HasViewedTutorial("GoldenSoda"));
}

TEST_F(LessonsTest, TheAchievementReminderComesInTheSixRunsAfterTheFirstWithOneMarkerAndNoLock) {
  Open("late-game");
  ThePlayer& player = *ThePlayer::Get();
  Data().timesAscended = 0;
  // Those that aren't met count as claimed, so that every tier is open.
  Data().CheevStati.Clear();
  for (const auto& [id, cheevo] : Database::Get()->CheevoLookup)
    if (!cheevo->GetCompletionStatus()) Data().CheevStati.Set(id, CheevStatus::Claimed);
  for (const char* lesson : {"EnchantmentsFYI", "CheevsFYI"}) player.SetTutorialViewed(lesson);
  Data().CurrentMilestoneQuestIndex = 3;  // none is left to lead to the mailbox
  ASSERT_GT(player.SyncCheevStatus(), 4);
  // Resets from 1 to 6 are reminded while 0 and 7 are not, and five casts in a run are still too
  // few where six are enough.
  const struct {
    int Resets, CastsOfRun;
    bool IsReminded;
  } cases[] = {{0, 6, false}, {1, 5, false}, {1, 6, true}, {6, 6, true}, {7, 6, false}};
  for (const auto& [resets, castsOfRun, isReminded] : cases) {
    SCOPED_TRACE(resets);
    player.SetSimpleStat("LIFETIME-OmnirasPerformed", resets);
    player.SetSimpleStat(Counters::CastsThisOmnira, castsOfRun);
    for (int homecoming = 0; homecoming < 2; ++homecoming) HomecomingLessons::Get()->CheckReturnHomers();
    // Take removes the marker it finds, so a second one from the second homecoming would still
    // exist after it.
    EXPECT_EQ(Markers::Take(Markers::CheevWorkflow), isReminded);
    EXPECT_FALSE(Markers::Exists(Markers::CheevWorkflow));
    EXPECT_FALSE(qzInputModule::Get()->IsLocked());
  }
}

TEST_F(LessonsTest, ARingShowsTheOnlyButtonThatCanBePressed) {
  const auto& ring = TutorialAreaHighligher::Get();
  EXPECT_FALSE(ring->demo);
  Pointing::LeadToProfile("Somewhere");
  Frames(2);
  EXPECT_TRUE(ring->demo);
  // Pressing the one button that is free ends the guidance, and the ring has to go with it.
  Tap("PrestigeButton/TheButton");
  EXPECT_FALSE(ring->demo);
}

}  // namespace
}  // namespace omnira
