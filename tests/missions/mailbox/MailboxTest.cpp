/*
 * Plays letters through the mailbox from arrival to reward: they are generated or built by hand,
 * added, opened, and then accepted, declined or closed by button. The checks look at the letters
 * left, the mailbox button with its dot, the player's goods and the input lock. Several tests
 * press twice, or reopen the game straight after a press, because a letter must pay once and its
 * result must already be saved. The later ones follow Rerav's offers into the yes-or-no question
 * and the Omnira screen.
 */
#include <set>

#include "cast/launch/FourthReeler.h"
#include "cast/records/ClinkAccuracy.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/audio/Listener.h"
#include "engine/scene/Scenes.h"
#include "foundation/RarityClass.h"
#include "foundation/Texts.h"
#include "missions/MailFixture.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "prestige/ascension/NewLifetime.h"
#include "prestige/reset/OmniraGui.h"
#include "shell/ads/AdManager.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/start/Markers.h"
#include "state/records/AttractorData.h"
#include "state/saves/SaveGameManager.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

class MailboxTest : public MailFixture {
 protected:
  // Many tests compare gold before and after a letter, so no other income may run in between.
  MailboxTest() { StopIncome(); }

  // An active button with zero alpha is invisible to the player, so both conditions have to hold.
  static bool HasButton() {
    return Mailbox().MainButton->Object().Active() && Mailbox().MainButtonGroup->Alpha() > 0;
  }
  static bool HasDot() { return SceneObject::FindByName("NotificationDot")->Active(); }
  static bool Shows(std::string_view widget) {
    return View().Object().Child("Paper/" + std::string(widget))->Active();
  }
  static std::string OpenTip() { return View().MyDisplayedMessage->CentralText; }
  static Letter Offer() {
    // The casts, the upgrade and the quest are put in place before the offer is generated. This
    // replaces any active quest the test had.
    Data().LifetimeCasts = 20;
    Data().UpgradeStatus.Set("Buddy", UpgradeStatus::Purchased);
    Data().ActiveQuest = MilestoneMissionGenerator::GetMilestone(2);
    return ReravLetters::GenerateReravPrestige();
  }
  static Letter PotionOffer() {
    return GiftLetters::GenerateZivodezAdForcedPotion(
        *Database::Get()->PotionTemplateLookup.At("Potion of Poking"));
  }

  void Act() { Tap("MessageActionButton"); }
  void Affirm() { Tap("MessageTickerMessage/AffirmButton"); }
};

TEST_F(MailboxTest, OnePressOpensItOnce) {
  Mailbox().DoInitialMessageBehaviour();
  Seconds(2);
  const Listener ear;
  Player.Tap(Mailbox().MainButton->Object());
  Seconds(0.5);
  // The opening sound is counted as well as the controllers, since a press handled twice could
  // play it twice and still leave one window.
  EXPECT_EQ(std::ranges::count(ear.Now(), "mod-paper_art_crumple_02"), 1);
  EXPECT_EQ(Scenes::AllComponents<MessageController>().size(), 1u);
}

TEST_F(MailboxTest, LettersComeByThemselvesFromTheNinthCast) {
  Time::SetPace(60);
  Data().LifetimeCasts = 8;
  Frames(200);
  EXPECT_FALSE(HasButton());
  Data().LifetimeCasts = 9;
  // The ninth cast must not bring a letter immediately: 79 frames pass with none, and then one has
  // to arrive shortly after.
  Frames(79);
  EXPECT_TRUE(Letters().empty());
  ASSERT_TRUE(FramesUntil([] { return !Letters().empty(); }, 1.2));
  // Back to normal pace, so that the wait below is not sped up sixty times.
  Time::SetPace(1);
  Seconds(0.3);
  EXPECT_TRUE(HasButton() && HasDot());
}

TEST_F(MailboxTest, ArrowsLeadThroughTheLettersAndANewOneGoesBehindTheOpenOne) {
  Read(Tip("first"));
  EXPECT_FALSE(Shows("LeftButton") || Shows("RightButton"));
  // Each new letter goes directly behind the open one, so adding "third" before "second" gives the
  // order first, second, third.
  Mailbox().AddMessage(Tip("third"));
  Mailbox().AddMessage(Tip("second"));
  EXPECT_EQ(OpenTip(), "first");
  Tap("RightButton");
  EXPECT_EQ(OpenTip(), "second");
  Mailbox().PreviousMessage();
  // The second step back starts at the first letter and must neither wrap around nor fail.
  Mailbox().PreviousMessage();
  EXPECT_EQ(OpenTip(), "first");
  EXPECT_FALSE(Shows("LeftButton"));

  Player.Strike(Key::Escape);
  Seconds(0.3);
  // "first" and "second" were both opened and leave on closing; "third" was never shown and stays,
  // which keeps the button and dot.
  ASSERT_EQ(Letters().size(), 1u) << "what was read is gone";
  EXPECT_TRUE(HasButton() && HasDot());
  OpenMailbox();
  Act();
  Seconds(0.3);
  EXPECT_FALSE(HasButton() || MessageTickerMessage::IsShown());
}

// Without it there is no first Omnira reset.
TEST_F(MailboxTest, AMilestoneKeepsItsDotUntilItIsAccepted) {
  Read(MilestoneMissionGenerator::GetMilestone(2));
  // Closing is not accepting: unlike a tip that was read, the milestone stays in the mailbox and
  // goes on asking for attention.
  Tap("MessageTickerMessage/CloseButton");
  Seconds(1);
  EXPECT_TRUE(HasButton() && HasDot());
  OpenMailbox();
  Act();
  Seconds(1);
  EXPECT_TRUE(Data().ActiveQuest);
  EXPECT_FALSE(HasButton() || HasDot());
}

TEST_F(MailboxTest, ADeliveryWaitsUntilItsItemsAreThere) {
  const Letter request = TaskLetters::GenerateVarazerod();
  const MessageDefiner line = request->definers[0];
  // One item short, so the letter can be read but not affirmed. After closing, the button stays
  // for the waiting letter, but the dot is off because nothing can be done yet.
  Data().Inventory.Set(line.ItemHint->DisplayName, line.QuantityHint - 1);
  Read(request);
  EXPECT_FALSE(View().AffirmButton->Interactable());
  Tap("MessageTickerMessage/CloseButton");
  Seconds(0.3);
  EXPECT_TRUE(HasButton());
  EXPECT_FALSE(HasDot());

  // From one short, two more make one too many: a request for 3 goes from 2 to 4, and 1 is left
  // after delivery.
  Me().AddInventoryItem(*line.ItemHint, 2);
  Mailbox().CheckPerformances();
  EXPECT_TRUE(HasDot());
  const double gold = Data().BankedGold;
  OpenMailbox();
  Affirm();
  Seconds(2.5);
  EXPECT_EQ(Me().GetInventoryCount(*line.ItemHint), 1);
  EXPECT_NEAR(Data().BankedGold - gold, request->RewardDefinion->MessageRewardDoubleHint + 100, 1e-6);
  EXPECT_TRUE(Letters().empty());
}

// Bubbles and furniture go on under an open letter.
TEST_F(MailboxTest, AnOpenLetterNoticesWhatComesIn) {
  const Letter request = TaskLetters::GenerateVarazerod();
  const MessageDefiner line = request->definers[0];
  Data().Inventory.Clear();
  Read(request);
  ASSERT_FALSE(View().AffirmButton->Interactable());
  Me().AddInventoryItem(*line.ItemHint, line.QuantityHint);
  // No CheckPerformances call here: the open letter has to notice the new items by itself within a
  // frame.
  Frames(1);
  EXPECT_TRUE(View().AffirmButton->Interactable());
  EXPECT_TRUE(Says("SinglePair", "<#AAFFAA>"));
}

TEST_F(MailboxTest, TheNextLetterOpensWhenTheEggIsDone) {
  const MessageRewardDefinition egg{.RewardType = MessageRewardType::Item,
                                    .MessageRewardItemHint = Item("Sky Egg")};
  Mailbox().AddMessage(Tip("next"));
  Read(std::make_shared<MessageBase>(MessageBase{.ActionButtonText = "Thanks", .RewardDefinion = egg}));
  Act();
  Seconds(0.5);
  // The hatching egg has the screen to itself, so the waiting letter must hold back until the pet
  // has been placed.
  EXPECT_FALSE(MessageTickerMessage::IsShown());
  EggHatchAnimator::Get()->QuickHooray();
  Seconds(4);
  Tap("PlaceButton");
  Seconds(0.5);
  ASSERT_TRUE(MessageTickerMessage::IsShown());
  EXPECT_EQ(OpenTip(), "next");
}

TEST_F(MailboxTest, ADoubleTapDeclinesOneLetterOnce) {
  const Letter request = TaskLetters::GenerateVarazerod();
  Mailbox().AddMessage(TaskLetters::GeneratePetMission());
  Read(request);
  const double gold = Data().BankedGold;
  Tap("MessageTickerMessage/NegatoryButton");
  // Called directly, the second press comes without any wait. It must not decline the pet mission
  // behind the request, nor pay the decline value again.
  View().NegatoryClick();
  EXPECT_NEAR(Data().BankedGold - gold, request->DeclineValue, 1e-6);
  EXPECT_EQ(Letters().size(), 1u);
}

TEST_F(MailboxTest, VevuriBuildsAnEggFromThreeDeliveries) {
  // Three of everything lets each delivery be affirmed, whichever item is asked for. The fourth
  // letter then holds the egg, and taking it sets the phase back to 0 for another round.
  for (const auto& [name, item] : Database::Get()->LootItemTemplates) Data().Inventory.Set(name, 3);
  for (const auto rarity : {RarityClass::Common, RarityClass::Uncommon, RarityClass::Rare}) {
    Read(TaskLetters::GenerateVevuri());
    EXPECT_EQ(Letters()[0]->definers[0].ItemHint->Rarity, rarity);
    Affirm();
  }
  Read(TaskLetters::GenerateVevuri());
  EXPECT_TRUE(Letters()[0]->RewardDefinion->MessageRewardItemHint->HasIdentityTag("Egg"));
  Act();
  EXPECT_EQ(Me().GetSimpleStat("CurrentVevuriPhase"), 0);
}

TEST_F(MailboxTest, TheTouristBoardsCardIsOwnedAndSavedAtOnce) {
  GiftLetters::GenerateTouristBoardMessages(3);
  EXPECT_TRUE(Letters().empty());
  GiftLetters::GenerateTouristBoardMessages(1);
  OpenMailbox();
  Act();
  Act();
  EXPECT_TRUE(Letters().empty());
  // Reopening right after the last press shows that the card is in the save and not just in
  // memory.
  Reopen();
  EXPECT_TRUE(Me().HasFullyClaimedUpgrade("Cartography"));
}

TEST_F(MailboxTest, TicketsComeWithABurstThatBanksItsCoins) {
  const MessageRewardDefinition tickets{.MessageRewardCurrencyHint = CurrencyType::Ticket,
                                        .RewardType = MessageRewardType::Currency,
                                        .MessageRewardDoubleHint = 40.9};
  Read(std::make_shared<MessageBase>(MessageBase{.ActionButtonText = "Thanks", .RewardDefinion = tickets}));
  const double gold = Data().BankedGold;
  Act();
  // Nothing waits for the burst to play out, yet its coins must be counted: 40.9 gives 40 tickets
  // and 40 gold.
  StayAway(0);
  EXPECT_EQ(Data().BankedTickets, 40);
  EXPECT_EQ(Data().BankedGold, gold + 40);
}

TEST_F(MailboxTest, APotionIsEarnedByItsAdAndItsLetterIsUsedUpEitherWay) {
  for (const bool isWatched : {false, true}) {
    ASSERT_TRUE(
        FramesUntil([] { return AdManager::Get()->IsRewardedAdReady(AdPlacements::ZivodezPotion); }, 60));
    const std::size_t buffs = Data().ActiveBuffs.Size();
    Read(PotionOffer());
    Affirm();
    Tap(isWatched ? "AdCard/Collect" : "AdCard/Close");
    // The ad holds the input lock and changes the time scale, so the result is read only once both
    // are back to normal.
    EXPECT_TRUE(FramesUntil([] { return !qzInputModule::Get()->IsLocked() && Time::Scale() == 1; }, 60));
    // Only the watched ad adds a buff, but the letter is gone in both rounds.
    EXPECT_EQ(Data().ActiveBuffs.Size() > buffs, isWatched);
    EXPECT_TRUE(Letters().empty());
  }
}

TEST_F(MailboxTest, APotionRightAfterTheStartWaitsForItsAd) {
  Mailbox().AddMessage(PotionOffer());
  Reopen();
  Mailbox().ShowYourselfYouCoward();
  EXPECT_FALSE(View().AffirmButton->Interactable());
  // The direct call goes past the disabled button, so the click handler itself must refuse and
  // keep the letter.
  View().AffirmClick();
  ASSERT_EQ(Letters().size(), 1u);

  ASSERT_TRUE(FramesUntil([] { return View().AffirmButton->Interactable(); }, 1));
  const std::size_t buffs = Data().ActiveBuffs.Size();
  Affirm();
  Tap("AdCard/Collect");
  EXPECT_TRUE(FramesUntil([buffs] { return Data().ActiveBuffs.Size() > buffs; }));
}

TEST_F(MailboxTest, WhoHoldsTheSeasonsPassMayQuitRightAfterAskingForAPotion) {
  Data().ActiveEvent = "Winter";
  Data().hasEventPassForThisEvent = true;
  const std::size_t buffs = Data().ActiveBuffs.Size();
  Read(PotionOffer());
  Affirm();
  // With the pass no ad card is tapped. Reopening at once checks that the used letter and the new
  // buff were saved together; otherwise the potion could be lost or claimed twice.
  Reopen();
  EXPECT_TRUE(Letters().empty());
  EXPECT_EQ(Data().ActiveBuffs.Size(), buffs + 1);
}

TEST_F(MailboxTest, OnlyGiftsOfTheOperatorWaitThroughAResetAndAnAscension) {
  Mailbox().AddMessage(GiftLetters::GenerateZazudevodUnconditionalGift());
  Mailbox().AddMessage(Tip("old"));
  for (const int kind : {0, 1, 2})  // mere words, too
    Mailbox().AddMessage(
        std::make_shared<MessageBase>(SaveGameManager::MotdReacharound({.GT = kind, .GV = 3})));
  Me().DoPrestigeResets();
  // Five letters went in. The reset drops the tip and Zazudevod's gift, and the three made from
  // MotdGrant remain, then pass unchanged into the new lifetime.
  EXPECT_EQ(Letters().size(), 3u);
  EXPECT_EQ(NewLifetime::From(Data(), {}).ActiveMessages.size(), 3u);
}

TEST_F(MailboxTest, TheLockToItsButtonEndsHoweverItIsOpened) {
  Mailbox().AddMessage(Tip("only"));
  Mailbox().LeadToMailbox();
  // Opened by a call instead of the button the player is being led to; the lock has to end this
  // way too.
  Mailbox().ShowYourselfYouCoward();
  Act();
  Seconds(0.5);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(MailboxTest, ADoubleTapOnReravsOfferAnswersNoQuestion) {
  Me().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  // The second press falls at different moments while the question appears. In each case the
  // question must still be there half a second later, unanswered.
  for (const int frames : {1, 4, 8, 12}) {
    Read(Offer());
    Act();
    Frames(frames);
    // This press names no target, so it lands wherever the pointer was left, as a real double tap
    // would.
    Input::PressPointer();
    Player.Release();
    Seconds(0.5);
    ASSERT_TRUE(YesNoBox::IsShown()) << frames;
    Tap("YesNoBox/NegatoryButton");
  }
}

TEST_F(MailboxTest, APotionWaitsWhileAnotherAdIsAskedFor) {
  Read(PotionOffer());
  // Set by hand to stand for a request under way; the click must then neither use up the letter
  // nor leave the input locked.
  AdManager::Get()->InAdAsync = true;
  View().AffirmClick();
  EXPECT_EQ(Letters().size(), 1u);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(MailboxTest, ReravsFirstOfferCannotBeRefused) {
  Read(Offer());
  Act();
  // Two refusals and Escape all leave the question standing; only the affirming button leads on.
  for (int press = 0; press < 2; ++press) Tap("YesNoBox/NegatoryButton");
  Player.Strike(Key::Escape);
  EXPECT_TRUE(Contains(YesNoBox::Get()->MessageMesh->Text(), "really good"));
  Tap("YesNoBox/AffirmButton");
  Seconds(0.5);
  EXPECT_FALSE(MessageTickerMessage::IsShown());
  EXPECT_TRUE(OmniraGui::IsShown());
}

// What hangs on the hook would be lost.
TEST_F(MailboxTest, ReravWaitsUntilTheHookIsHome) {
  Mailbox().AddMessage(Offer());
  // Sends the hook out before the offer is accepted, so the question opens while the reeler is
  // still busy.
  ASSERT_TRUE(FourthReeler::Get()->RequestExpandOut(RoboCastOptions{ClinkAccuracy::Good}));
  PlayerActivity::TransitionTo(GameState::FourthReelerExpanding);
  Seconds(0.5);
  Mailbox().MainButtonClick();
  Act();
  const Button& yes = *YesNoBox::Get()->AffirmButton;
  const auto canSayYes = [&] { return yes.Interactable(); };
  EXPECT_FALSE(canSayYes());
  // A tap on the disabled button must not start the reset; the same tap works once the hook is
  // back.
  Tap("YesNoBox/AffirmButton");
  EXPECT_FALSE(OmniraGui::IsShown());
  ASSERT_TRUE(FramesUntil(canSayYes, 60));
  EXPECT_NE(PlayerActivity::CurrentState(), GameState::FourthReelerRetracting);
  Tap("YesNoBox/AffirmButton");
  EXPECT_TRUE(OmniraGui::IsShown());
}

TEST_F(MailboxTest, ReravsLaterOffersCan) {
  // One Omnira already performed is what makes this offer refusable, unlike the first.
  Me().SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  Read(Offer());
  // Makes another forced offer due immediately, yet the check must not add it while one is still
  // in the mailbox.
  Data().NextForcedRerav = 0;
  Mailbox().CheckScheduledMessages();
  EXPECT_EQ(Letters().size(), 1u) << "one at a time";
  Act();
  Tap("YesNoBox/NegatoryButton");
  EXPECT_TRUE(Letters().empty());
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
}

TEST_F(MailboxTest, AQuestMayLeadOnToTheProfile) {
  const Letter quest = TaskLetters::GenerateZazezu();
  quest->CustomAcceptAction = "PulseProfileButton";
  Mailbox().AddMessage(Tip("unread"));
  Read(quest);
  Affirm();
  // Another letter is unread, but the mailbox must not move on to it, because the player is now
  // being led to the profile button.
  EXPECT_FALSE(Mailbox().IsExpanded());
  EXPECT_TRUE(Markers::Exists(Markers::CheevWorkflow) && qzInputModule::Get()->IsLocked());
}

TEST_F(MailboxTest, EachPetOfAnAttractorAnnouncesItselfOnce) {
  const JobTemplate& job = Database::Get()->GetJobByName(Item("Garden Egg").BlueprintProvided);
  // The set drops repeated names, and the two erased pets are expected to send no message. Fifty
  // arrivals bring repeats, which must not add a second announcement for the same pet.
  std::set<std::string> absent(job.JobOutputParameters.begin(), job.JobOutputParameters.end());
  for (const char* visitor : {"Egghog", "Cattenball"}) absent.erase(visitor);
  for (int arrival = 0; arrival < 50; ++arrival)
    Mailbox().DoPetArrival({.name = Item("Garden Egg").BlueprintProvided});
  EXPECT_EQ(MessageController::GetPendingPetMessages().size(), absent.size());
}

}  // namespace
}  // namespace omnira
